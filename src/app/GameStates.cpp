// Game's operations on the game states.

#include "app/Game.h"
#include "app/GameStateTable.h"
#include "app/GameTicker.h"
#include "app/SceneLoadState.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/requests/QFReqNoticeEventList.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

constexpr float kVillageProgressCeiling = 0.7f;

void Run(GameStateObject& state, void (GameStateObject::*hook)()) {
    Guarded(GameStateTable::NameOf(state.game_state), [&] { (state.*hook)(); });
}

}  // namespace

GameStateObject* Game::GetGSO(GAME_STATE id) {
    return GameStateTable::Instance().Find(id);
}

GameStateObject* Game::CurrentGSO() {
    return GetGSO(GameState);
}

void Game::SetGameState(GAME_STATE id) {
    GameStateObject* next = GetGSO(id);
    if (!next) throw ArgumentError(Format("there is no game state {0}", id));

    if (GameStateObject* current = CurrentGSO()) Run(*current, &GameStateObject::End);
    GameTicker::Instance().Stop();
    if (GameState != SCENELOAD_STATE) PrevGameState = GameState;
    GameState = id;
    Log::Info(Format("State entered: {0}", GameStateTable::NameOf(id)));

    // Here a logout is over. Were it still under way, the caches would not be refreshed in the whole next session.
    if (id == TITLE_STATE) Logout_Seq = LOGOUT_SEQ_NULL;

    Run(*next, &GameStateObject::ConfigCameraSetting);
    Run(*next, &GameStateObject::Start);
    GameTicker::Instance().Restart();
    QFChatUI::UpdateNotifyFrame();
}

void Game::GoToVillage() {
    SceneLoadState::StartLoadScene(PLAY_STATE, true, kVillageProgressCeiling);
    if (QFMessenger* messenger = QFMessenger::Instance()) messenger->ConnectMessenger(0);
    QFNetwork::RequestPacketByUnLock<QFReqNoticeEventList>();
}

void Game::GoToTitle() {
    if (!QFNetwork::server_sid.empty()) return QFNetwork::BreakOffAndLogout(false, false);
    SceneLoadState::StartLoadScene(TITLE_STATE, false);
}

}  // namespace gh
