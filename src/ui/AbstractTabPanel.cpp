#include "ui/AbstractTabPanel.h"

#include <ranges>
#include <utility>

#include "app/ContentsManager.h"
#include "data/AbstractDB.h"
#include "engine/base/Error.h"
#include "engine/scene/Template.h"
#include "ui/PopupState.h"

namespace gh {

void AbstractTabPanel::init(PopupState& owner) {
    SetUIText();
    parentPopup = &owner;
}

void AbstractTabPanel::init(AbstractTabPanel& owner) {
    SetUIText();
    parentTabPanel = owner;
}

void AbstractTabPanel::open() {
    isShown_ = true;
    Object().SetActive(true);
}

void AbstractTabPanel::hide() {
    isShown_ = false;
    Object().SetActive(false);
    for (AbstractDB* cache : std::exchange(observed_, {})) cache->RemoveViewObserver(*this);
}

void AbstractTabPanel::destroy() {
    parentPopup = nullptr;
    parentTabPanel = nullptr;
}

// The tabs of a tab are hidden after it, as it may hide them itself, and destroyed before it, as they may ask it.
void AbstractTabPanel::EndAllOf(const GameObject& popup) {
    const auto panels = popup.GetComponentsInChildren<AbstractTabPanel>(Inactive::Included);
    for (AbstractTabPanel* panel : panels) {
        if (panel->isShown_) Guarded("a tab's end", [panel] { panel->hide(); });
    }
    for (AbstractTabPanel* panel : panels | std::views::reverse) {
        if (panel->GetParentPopup()) Guarded("a tab's end", [panel] { panel->destroy(); });
    }
}

GameObject& AbstractTabPanel::PlaceTab(std::string_view templatePath, Vector3 place) {
    const std::string_view name = templatePath.substr(templatePath.rfind('/') + 1);
    GameObject* object = Object().FindOptional(name);
    if (!object) {
        const auto model = ContentsManager::Load<Template>(templatePath);
        if (!model) throw NullReferenceError("there is no template " + std::string(templatePath));
        object = &model->Instantiate(&Object());
        object->name = name;
    }
    object->localPosition = place;
    object->localScale = Vector3::One();
    return *object;
}

void AbstractTabPanel::Observe(AbstractDB& cache) {
    cache.ResisterViewObserver(*this);
    observed_.push_back(&cache);
}

PopupState* AbstractTabPanel::GetParentPopup() const {
    return parentTabPanel ? parentTabPanel->GetParentPopup() : parentPopup;
}

}  // namespace gh
