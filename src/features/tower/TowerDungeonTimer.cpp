#include "features/tower/TowerDungeonTimer.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/MethodList.h"
#include "features/stages/DungeonDB.h"
#include "features/tower/TowerInfoDB.h"
#include "features/tower/requests/QFReqTowerState.h"
#include "features/tower/screens/TowerOfTreasureUIPopupState.h"
#include "net/AskAgain.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {

namespace {

const TemplateComponent<TowerDungeonTimer> registered("TowerDungeonTimer");

constexpr std::string_view kTick = "UpdateTimer";
constexpr SUB_GAME_STATE kScreensAbove[] = {Game::TOWER_DUNGEON_PARTY_SELECT_POPUP_STATE,
                                            Game::TOWER_DUNGEON_UNIT_SELECT_POPUP_STATE,
                                            Game::TOWER_DUNGEON_UNIT_RESET_CONFIRM_POPUP_STATE};

void CloseScreensAbove(bool immediately) {
    for (const SUB_GAME_STATE popup : kScreensAbove) {
        if (Game::IsStackedSubGameState(popup)) Game::PopSubGameState(popup, immediately);
    }
}

}  // namespace

TowerInfoDB& TowerDungeonTimer::Tower() {
    return *UserStat::MyStat().tower_info;
}

void TowerDungeonTimer::Methods(MethodList& method) {
    method(kTick, &TowerDungeonTimer::UpdateTimer);
}

void TowerDungeonTimer::StartTimer() {
    StopTimer();
    startedFor_ = Tower().TowerResetTime();
    InvokeRepeating(kTick, 0, 1);
}

void TowerDungeonTimer::StopTimer() {
    CancelInvoke(kTick);
}

// Another request may have brought the new state. A time that nobody can read is not waited for.
void TowerDungeonTimer::UpdateTimer() {
    const int64_t reset = Tower().TowerResetTime(), now = QFNetwork::EstimatedCurrentServerTime();
    if (reset != startedFor_) return Finish(REFRESH_TYPE::TOWER_RESET, true);
    if (reset <= 0) return;
    if (reset > now && !Tower().IsRefresh())
        return ObjectPart(Object()).SetTextById("Time", "Common_PreLeft",
                                                Util::TimeStampToTimeString(reset - now) + " ");

    const bool isReset = reset <= now;
    const QFNetResultPtr request = AskAgain::IfPassed<QFReqTowerState>(isReset ? reset : 0);
    if (!request) return;
    StopTimer();
    request->SetCallback(*this, [this, isReset](QFNetResult& result) {
        Finish(isReset ? REFRESH_TYPE::TOWER_RESET : REFRESH_TYPE::TOWER_DAILY_RESET, result.isSucces);
    });
}

void TowerDungeonTimer::Finish(REFRESH_TYPE type, bool isSuccess) {
    StopTimer();
    auto& tower = Game::Popup<TowerOfTreasureUIPopupState>();
    if (!isSuccess) {
        CloseScreensAbove(/*immediately=*/true);
        DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
        if (tower.IsOpen()) Game::PopSubGameState(tower.kId, true);
    } else if (type == REFRESH_TYPE::TOWER_DAILY_RESET) {
        tower.OnInitRefreshCallback();
    } else {
        CloseScreensAbove(/*immediately=*/false);
        GameUI::ToastPopupMessegeWithTextID("TowerBattleStartState_FAILURE_STAGE_TOWER_HELL_CHALLENGE_COUNT_INIT");
        tower.OnInitPopupNetworkCallback();
    }
}

}  // namespace gh
