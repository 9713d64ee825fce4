#include "ui/UnbuiltPopupState.h"

namespace gh {

std::string UnbuiltPopupState::TemplatePath() const {
    return "Prefabs/ModelessPopupUIs/Popup_Unbuilt";
}

void UnbuiltPopupState::Start() {
    PopupState::Start();
    bNotifyPopup = true;
    BindTap("Popup/Close_Button", [this] { Close(); });
}

}  // namespace gh
