// Game's operations on the popups: PopupStack keeps their order, and here the rest of the game hears of it.

#include "app/Game.h"
#include "app/PopupStack.h"
#include "app/PopupTable.h"
#include "core/RefreshInstanceManager.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/text/Format.h"
#include "features/arena/RankData.h"
#include "features/chat/QFChatUI.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/tower/TowerDungeonTimer.h"
#include "features/worldboss/BossRaidInfo.h"
#include "lobby/VillageSideIconManager.h"
#include "net/QFNetwork.h"
#include "net/Refusals.h"
#include "ui/GameUI.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

PopupStack& Stack() {
    return PopupStack::Instance();
}

TowerDungeonTimer* TowerCountdown() {
    const GameObject* tower = Game::GetSubGSO(Game::TOWER_OF_TREASURE_UI_POPUP_STATE)->RootObj();
    return tower ? tower->FindOptional<TowerDungeonTimer>("TowerDungeonSelectUI/04Time") : nullptr;
}

// When the leagues close whose screens the player may have left open for a visit.
struct LeagueEnds {
    int64_t worldBoss = 0, arena = 0;
};

void DropScreenOfClosedLeague(SUB_GAME_STATE id, int64_t leagueEnd) {
    PopupState& screen = *Game::GetSubGSO(id);
    if (!Stack().IsAside(screen) || QFNetwork::UtcCurrentServerTime() < leagueEnd) return;
    Stack().EndAside(screen);
    GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");
}

// Its opening must not lead to the next refusal.
bool TellsRefusal(SUB_GAME_STATE id) {
    return id == Game::MESSAGE_POPUP || id == Game::NETWORK_ERROR_ALERT_POPUP_STATE ||
           id == Game::BLOCK_ACCOUNT_INFO_POPUP_STATE;
}

}  // namespace

PopupState* Game::GetSubGSO(SUB_GAME_STATE id) {
    return PopupTable::Instance().Find(id);
}

void Game::PushSubGameState(SUB_GAME_STATE id) {
    PopupState* popup = GetSubGSO(id);
    if (!popup) throw ArgumentError(Format("there is no popup {0}", id));
    if (popup->IsOpen()) return;

    if (GameState == PLAY_STATE && id != QUIT_POPUP_STATE) VillageSideIconManager::Instance().HideAllSideIconPopup();
    Stack().Push(*popup);
    if (!TellsRefusal(id)) Refusals::Instance().EndPauses();
    QFChatUI::UpdateNotifyFrame();
    NoticeGuideManager::MakeWay();

    constexpr auto kPopupOpen = RefreshInstanceManager::RefreshType::PopupOpen;
    if (!RefreshInstanceManager::IsFlushed(kPopupOpen)) RefreshInstanceManager::FlushInstance(kPopupOpen);
}

void Game::PopSubGameState(SUB_GAME_STATE id, bool immediately) {
    PopupState* popup = GetSubGSO(id);
    if (!popup) return;
    Stack().Pop(*popup, immediately);
    QFChatUI::UpdateNotifyFrame();
}

void Game::PopSubGameState(bool immediately) {
    PopSubGameState(TopSubGameState(), immediately);
}

void Game::ClearSubGameState(bool immediately) {
    Stack().Clear(immediately);
    QFChatUI::UpdateNotifyFrame();
}

void Game::EndSubGameState(SUB_GAME_STATE id) {
    PopSubGameState(id, true);
    Stack().EndAside(*GetSubGSO(id));
}

bool Game::IsStackedSubGameState(SUB_GAME_STATE id) {
    const PopupState* popup = GetSubGSO(id);
    return popup && popup->IsOpen();
}

bool Game::IsUseableSubGameState(SUB_GAME_STATE id) {
    const PopupState* popup = GetSubGSO(id);
    return popup && !popup->IsOpen();
}

SUB_GAME_STATE Game::TopSubGameState() {
    const PopupState* top = Stack().Top();
    return top ? top->sub_game_state : SUB_GAME_STATE_MAX;
}

PopupState* Game::SubGameStateOBJECT() {
    return Stack().Top();
}

int Game::CountSubGameStateStack() {
    return Stack().Count();
}

// --- A visit to another village

void Game::SavePopupStackAndVisitFriendVillage() {
    const int64_t now = QFNetwork::UtcCurrentServerTime();
    PerRun<LeagueEnds>() = {now + BossRaidInfo::Instance().league.UntilBlocked(),
                            now + RankData::Instance().league.UntilBlocked()};
    if (TowerDungeonTimer* countdown = TowerCountdown()) countdown->StopTimer();
    Stack().PutAllAside();
    Stack().EndAside(*GetSubGSO(TOWER_NESTED_FRIEND_LIST_POPUP_STATE));
    QFChatUI::UpdateNotifyFrame();
}

void Game::GetPopupStateAndCombackHome() {
    DropScreenOfClosedLeague(WORLD_BOSS_UI_POPUP_STATE, PerRun<LeagueEnds>().worldBoss);
    DropScreenOfClosedLeague(ARENA_UI_POPUP_STATE, PerRun<LeagueEnds>().arena);
    Stack().BringAllBack();
    if (TowerDungeonTimer* countdown = TowerCountdown()) countdown->StartTimer();
    QFChatUI::UpdateNotifyFrame();
}

// A popup that came back would hold the battle's loader for ever; the village reopens the right one after the match.
void Game::ClearPopupStackForFriendlyMatch() {
    Stack().EndAllAside();
    QFChatUI::UpdateNotifyFrame();
}

}  // namespace gh
