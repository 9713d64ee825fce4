#include "app/QuitPopupState.h"

#include "app/Game.h"
#include "engine/device/Application.h"
#include "features/events/AttendanceDB.h"
#include "features/events/TimeRewardBonusDataManager.h"
#include "platform/VaneManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<QuitPopupState> registered("Popup_Quit");

}  // namespace

void QuitPopupState::Start() {
    BindTap("Popup/Cancel_Button", [this] { Close(); });
    BindClick("Popup/MoreGames_Button", &QuitPopupState::OnMoreGames);
    BindClick("Popup/Confirm_Button", &QuitPopupState::OnQuit);
}

void QuitPopupState::OnMoreGames() {
    if (VaneManager::IsEmergencyMode) return GameUI::ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
    VaneManager::MoreGames();
}

void QuitPopupState::OnQuit() {
    if (auto* reward = Game::attendanceDB().Find<TimeRewardBonusDataManager>()) reward->SaveTimeBonusDataByUserId();
    Application::Quit();
}

}  // namespace gh
