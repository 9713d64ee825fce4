#include "lobby/GameUIVillage.h"

#include "app/Game.h"
#include "engine/base/Pending.h"
#include "platform/VaneManager.h"
#include "platform/VanePRZAlertPopupState.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const GameUI::NamedOperations registered{{"OptionButton", GameUI::OptionButton},
                                         {"ComebackHomeButton", GameUI::ComebackHomeButton}};

}  // namespace

void GameUI::OptionButton() {
    if (Game::IsStackedSubGameState(Game::DUNGEON_GUIDE_POPUP) || Game::IsStackedSubGameState(Game::EXPLAIN_POPUP))
        return;
    QFSound::PlaySE("UI_Button_Choose");
    if (PlayerInfo::isTutorial()) return ToastPopupMessegeWithTextID("GameUI_NeedPassTutorial");
    Game::PushSubGameState(Game::OPTION_POPUP_STATE);
}

void GameUI::VaneButton() {
    QFSound::PlaySE("UI_Button_Choose");
    if (VaneManager::IsEmergencyMode || PlayerInfo::isGuestPlay) return OpenVanePRZAlertPopup();
    VaneManager::VaneHome();
}

void GameUI::OpenVanePRZAlertPopup() {
    if (VaneManager::IsEmergencyMode) return ToastPopupMessegeWithTextID("Common_CannotUseByAmbrelError");
    Game::Push<VanePRZAlertPopupState>().OpenPopup();
}

void GameUI::SetActiveGUI_ON_PLAY_STATE(bool active) {
    Pending("GameUI::SetActiveGUI_ON_PLAY_STATE", active);
}

void GameUI::SetUserInfoUI(bool isThumbnailChanged) {
    Pending("GameUI::SetUserInfoUI", isThumbnailChanged);
}

void GameUI::SetUserPicture(Sprite* sprite, bool isThumbnailChanged) {
    Pending("GameUI::SetUserPicture", sprite, isThumbnailChanged);
}

void GameUI::ComebackHomeButton() {
    Pending("GameUI::ComebackHomeButton");
}

}  // namespace gh
