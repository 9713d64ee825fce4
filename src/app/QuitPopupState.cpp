#include "app/QuitPopupState.h"

#include "engine/device/Application.h"
#include "platform/VaneManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<QuitPopupState> registered("Popup_Quit");

}  // namespace

void QuitPopupState::Start() {
    BindTap("Popup/Cancel_Button", [this] { Close(); });
    BindClick("Popup/MoreGames_Button", &QuitPopupState::OnMoreGames);
    BindClick("Popup/Confirm_Button", &Application::Quit);
}

void QuitPopupState::OnMoreGames() {
    if (VaneManager::IsEmergencyMode) return GameUI::ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
    VaneManager::MoreGames();
}

}  // namespace gh
