#include "app/LogoutSequence.h"

#include "app/AtLogout.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/PopupStack.h"
#include "core/RefreshInstanceManager.h"
#include "data/AbstractDB.h"
#include "data/GameDBManager.h"
#include "engine/base/Log.h"
#include "net/QFNetwork.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh::LogoutSequence {
namespace {

constexpr float kPlatformAnswerSeconds = 30;

// First of all, so that their End still finds the managers.
void ClosePopups() {
    Game::ClearSubGameState();
    PopupStack::Instance().EndAllAside();
}

void DropRunningWork() {
    QFNetwork::ClearQueue();
    QFNetwork::Instance().StopAllRoutines();
    Game::Instance()->StopAllRoutines();
}

// Who the player is and what they own.
void ForgetPlayer() {
    VaneManager::IsEmergencyMode = VaneManager::IsEmergencyLoginTry = false;
    PlayerInfo::init();
    UserStat::MyStat().Init();
    ContentsManager::UnloadUnusedAssets();
}

Routine FinishWithoutAnswer() {
    co_await RealSeconds(kPlatformAnswerSeconds);
    Finish();
}

void LogOutOfPlatform() {
    DropRunningWork();
    GameUI::StopRoutinesAndUnlock();
    GameUI::LockInput();  // The village still stands, over emptied caches.
    GameUI::Instance()->StartRoutine(FinishWithoutAnswer());
    VaneManager::Logout();
}

}  // namespace

void Begin(bool autoLogin, bool platformLogout) {
    if (Game::Logout_Seq != Game::LOGOUT_SEQ_NULL) return;
    Game::Logout_Seq = Game::LOGOUT_SEQ_START;
    ForgetAccountData();
    Game::IsAutoLogin = autoLogin;
    if (platformLogout && !PlayerInfo::isGuestPlay && !VaneManager::IsEmergencyMode) {
        LogOutOfPlatform();
    } else {
        Finish();
    }
}

// A step that fails must not keep the player from the title, nor the other steps from running.
void ForgetAccountData() {
    Guarded("the logout", ClosePopups);
    AtLogout::ForgetAll();
    Guarded("the logout", ClearCaches);
    Game::ResetFirstRunFlags();
}

void ClearCaches() {
    AbstractDB::InitAll();
    GameDBManager::Init();
    RefreshInstanceManager::Clear();
}

void Finish() {
    // An answer that comes after the wait was given up must not end the next session.
    if (Game::Logout_Seq == Game::LOGOUT_SEQ_NULL || Game::Logout_Seq == Game::LOGOUT_SEQ_END) return;
    Game::Logout_Seq = Game::LOGOUT_SEQ_END;
    Guarded("the logout", ForgetPlayer);
    DropRunningWork();
    QFNetwork::server_sid.clear();
    Game::SetTimeScale(1);
    Game::GoToTitle();
}

}  // namespace gh::LogoutSequence
