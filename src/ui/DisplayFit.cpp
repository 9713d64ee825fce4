#include "ui/DisplayFit.h"

#include <utility>

#include "app/ContentsManager.h"
#include "engine/layout/Refit.h"
#include "engine/scene/Template.h"

namespace gh {

void DisplayFit::Watch(GameObject& screen, std::shared_ptr<const Template> layout, std::string_view path,
                       std::function<void()> fitted) {
    if (!layout->FitsDisplay()) return;
    auto& fit = screen.GetOrAddComponent<DisplayFit>();
    fit.layout_ = std::move(layout);
    fit.path_ = path;
    fit.fitted_ = std::move(fitted);
}

void DisplayFit::Update() {
    if (layout_->IsUpToDate()) return;
    const auto former = std::exchange(layout_, ContentsManager::Load<Template>(path_));
    Refit(Object(), former->Root(), layout_->Root());
    fitted_();
}

}  // namespace gh
