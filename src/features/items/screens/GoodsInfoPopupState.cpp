#include "features/items/screens/GoodsInfoPopupState.h"

#include "app/Game.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/GameUIVillage.h"

namespace gh {

void GoodsInfoPopupState::SetUIText() {
    SetTextById("Popup/03Button_Buy/Text", "Common_Buy");
    SetTextById("Popup/04Button_Cancel/Text", "Common_Close");
    SetTextById("Popup/05Button_Ok/Text", "Common_Confirm");
}

void GoodsInfoPopupState::Start() {
    constexpr float kPlaces[] = {0, -280, 330};  // In the order of PopupPosition.
    PopupState::Start();
    bNotifyPopup = true;
    Get("Popup").localPosition = {kPlaces[static_cast<size_t>(opening_.position)], 0, 0};

    for (const std::string_view path : {"Popup/05Button_Ok", "Popup/BACK_CLICK", "Popup/04Button_Cancel"})
        BindTap(path, &GoodsInfoPopupState::OnClose);
    BindTap("Popup/03Button_Buy", &GoodsInfoPopupState::OnBuy);
    SetActive("Popup/03Button_Buy", opening_.buttons == Btn_Type::YesNo);
    SetActive("Popup/04Button_Cancel", opening_.buttons != Btn_Type::OK);
    SetActive("Popup/05Button_Ok", opening_.buttons == Btn_Type::OK);
    SetActive(kDescription, false);
}

// The black market lies over the village, whose bars a popup on top of this one may have hidden.
void GoodsInfoPopupState::OnTop() {
    if (!Game::IsStackedSubGameState(SUB_GAME_STATE::BLACK_MARKET_POPUP_STATE) || Game::CountSubGameStateStack() != 2)
        return;
    GameUI::SetActiveGUI_ON_PLAY_STATE(true);
    GameUI::SetVisibleInfoUI(true, false, false);
}

void GoodsInfoPopupState::Describe(std::string_view title, std::string_view description) {
    SetText(kTitle, title);
    SetText(kDescription, description);
    SetActive(kDescription, !description.empty());
}

// An action may open this popup anew, so a copy of it runs.
void GoodsInfoPopupState::OnClose() {
    if (const CloseAction action = opening_.onClose) action();
    Close();
}

void GoodsInfoPopupState::OnBuy() {
    if (const CloseAction action = opening_.onBuy) action();
}

}  // namespace gh
