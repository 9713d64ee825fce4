#include "ui/AbstractTabPanel.h"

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

void AbstractTabPanel::destroy() {
    parentPopup = nullptr;
    parentTabPanel = nullptr;
}

PopupState* AbstractTabPanel::GetParentPopup() const {
    return parentTabPanel ? parentTabPanel->GetParentPopup() : parentPopup;
}

void AbstractTabPanel::SetControlUILayer_ModelessUI(GameObject& object) {
    PopupState::SetControlUILayer_ModelessUI(object);
}

}  // namespace gh
