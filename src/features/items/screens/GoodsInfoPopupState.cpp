#include "features/items/screens/GoodsInfoPopupState.h"

namespace gh {

void GoodsInfoPopupState::Start() {
    PlaceBody(given.position);

    BindClose();
    BindClick("Popup/03Button_Buy", &GoodsInfoPopupState::OnBuy);
    SetActive("Popup/03Button_Buy", given.buttons == Btn_Type::YesNo);
    SetActive("Popup/04Button_Cancel", given.buttons != Btn_Type::OK);
    SetActive("Popup/05Button_Ok", given.buttons == Btn_Type::OK);
    SetActive(kDescription, false);
}

void GoodsInfoPopupState::BindClose(std::string_view sound) {
    for (const std::string_view path : {"Popup/05Button_Ok", "Popup/BACK_CLICK", "Popup/04Button_Cancel"})
        BindTap(path, &GoodsInfoPopupState::OnClose, sound);
}

void GoodsInfoPopupState::Describe(std::string_view title, std::string_view description) {
    SetText(kTitle, title);
    SetText(kDescription, description);
    SetActive(kDescription, !description.empty());
}

// An action may open this popup anew, so a copy of it runs.
void GoodsInfoPopupState::OnClose() {
    RunAndClose(given.onClose);
}

void GoodsInfoPopupState::OnBuy() {
    if (const CloseAction action = given.onBuy) action();
}

}  // namespace gh
