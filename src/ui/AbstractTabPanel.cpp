#include "ui/AbstractTabPanel.h"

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

void AbstractTabPanel::hide() {
    Object().SetActive(false);
    for (AbstractDB* cache : std::exchange(observed_, {})) cache->RemoveViewObserver(*this);
}

void AbstractTabPanel::destroy() {
    parentPopup = nullptr;
    parentTabPanel = nullptr;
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

void AbstractTabPanel::SetControlUILayer_ModelessUI(GameObject& object) {
    PopupState::SetControlUILayer_ModelessUI(object);
}

}  // namespace gh
