/*
 * Compares Screen::Room() with the last value on each update. After a change it refits the objects
 * if their template is out of date, then calls the callback with the former display size, whether
 * or not there was a refit.
 */
#include "ui/DisplayFit.h"

#include <utility>

#include "app/ContentsManager.h"
#include "engine/device/Screen.h"
#include "engine/layout/Refit.h"
#include "engine/scene/Template.h"

namespace gh {

void DisplayFit::Watch(GameObject& screen, std::shared_ptr<const Template> layout, std::string_view path,
                       std::function<void(Vector2)> fitted) {
    auto& fit = screen.GetOrAddComponent<DisplayFit>();
    fit.layout_ = std::move(layout);
    fit.path_ = path;
    fit.fitted_ = std::move(fitted);
    fit.display_ = Screen::Size();
    fit.room_ = Screen::Room();
}

void DisplayFit::Update() {
    if (room_ == Screen::Room()) return;
    room_ = Screen::Room();
    if (layout_ && !layout_->IsUpToDate()) {
        // The former template must stay alive until Refit has used both roots.
        const auto former = std::exchange(layout_, ContentsManager::Load<Template>(path_));
        Refit(Object(), former->Root(), layout_->Root());
    }
    fitted_(std::exchange(display_, Screen::Size()));
}

}  // namespace gh
