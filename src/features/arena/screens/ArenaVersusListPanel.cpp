#include "features/arena/screens/ArenaVersusListPanel.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Control.h"
#include "features/arena/ArenaFight.h"
#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqPVPMatchUserList.h"
#include "features/arena/screens/ArenaBattleListItemContainer.h"
#include "features/arena/screens/ArenaRefreshListPopupState.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/UserDB.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {
namespace versus {

using enum RankData::SubDB;

constexpr std::string_view kOpponents = "Opponents";
constexpr int32_t kWinsForHonour = 7, kWinsForBattlePoints = 10;

// Nobody is shown until the servers have answered.
void Ask(int32_t refreshType) {
    RankData& arena = RankData::Instance();
    arena.ArenaVersusList.clear();
    arena.SetNeedUpdate(MatchingList);
    UserDB::Instance().RemoveExcludeList({}, User::UserRequestType::PVP_Match);
    QFNetwork::RequestPacketByUnLock<QFReqPVPMatchUserList>(refreshType);
}

ArenaVersusListPanel* Shown() {
    return dynamic_cast<ArenaVersusListPanel*>(ArenaUIPopupState::OpenTab());
}

}  // namespace versus
}  // namespace

void ArenaVersusListPanel::AskForNewOpponents() {
    constexpr int32_t kNew = 1;
    versus::Ask(kNew);
    if (auto* panel = versus::Shown()) panel->update();
}

void ArenaVersusListPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    BindTap("Bar_Right/00Button_Refresh", [] { OnRefreshButton(); }, kClick);
    Records<ArenaOpponentRow>(versus::kOpponents)
        .OnTap("03Button", [](const std::shared_ptr<User>& opponent) { ArenaFight::Prepare(*opponent); }, kChoose);
}

void ArenaVersusListPanel::open() {
    AbstractTabPanel::open();
    AskForWhatLacks();
    Observe(RankData::Instance());
    Observe(AmbrelUserDB::Instance());
    update();
}

void ArenaVersusListPanel::AskForWhatLacks() {
    const RankData& arena = RankData::Instance();
    if (arena.IsbNeedUpdate(versus::MatchingList)) {
        if (!QFNetwork::IsExistPacketQueue<QFReqPVPMatchUserList>()) versus::Ask(0);
        return;
    }
    for (const auto& opponent : arena.ArenaVersusList) {
        if (arena.IsbNeedUpdate(versus::RankInfo))
            CommonArenaServerManager::AddRequestRankerInfoToCommonServer(*opponent);
        if (arena.IsbNeedUpdate(versus::UserInfo))
            CommonArenaServerManager::AddRequestPartyInfoToLocalServer(*opponent);
    }
}

// --- While it is open

void ArenaVersusListPanel::update() {
    UpdateWinBonus();
    UpdateList();
}

void ArenaVersusListPanel::UpdateWinBonus() const {
    using enum QFGoodsType::Type;
    const GeneralProtocol& general = *Game::RSC().general;
    const RankData& arena = RankData::Instance();
    const int32_t wins = arena.arenaWinCountForThisList();
    const bool isFirst = wins < versus::kWinsForHonour, isSecond = !isFirst && wins < versus::kWinsForBattlePoints;
    SetActive("Bar_Middle/WinBonus1", isFirst);
    SetActive("Bar_Middle/WinBonus2", isSecond);
    SetText("Bar_Middle/WinBonus1/Text_WinBonus", Format("+{0}", general.arena_win_count_reward_win_point));
    SetText("Bar_Middle/WinBonus1/Text_HonorBonus", Format("+{0}", general.arena_win_count_reward_honor_point));
    SetText("Bar_Middle/WinBonus2/Text_BattleBonus", Format("+{0}", general.arena_win_count_reward_battle_point));
    constexpr std::string_view kLeft = "Bar_Middle/Text_WinLeft";
    if (!isFirst && !isSecond) return SetTextById(kLeft, "ArenaVersusListPanel_Achieve");
    const int32_t left = (isFirst ? versus::kWinsForHonour : versus::kWinsForBattlePoints) - wins;
    if (left > std::ssize(arena.ArenaVersusList) - arena.arenaBattleCountForThisList())
        SetTextById(kLeft, "ArenaVersusListPanel_WinBonusLost");
    else
        SetTextById(kLeft, "ArenaVersusListPanel_WinBonusRemainCount", left);
}

// From the largest rank number down, and those without a rank last.
void ArenaVersusListPanel::UpdateList() const {
    const RankData& arena = RankData::Instance();
    const bool isKnown = !arena.IsbNeedUpdate(versus::MatchingList) || !arena.ArenaVersusList.empty();
    RankData::Users opponents = arena.ArenaVersusList;
    std::ranges::sort(opponents, {}, [](const auto& opponent) {
        return std::tuple(-opponent->rankerInfo.rank, opponent->userid, opponent->server_id);
    });
    SetActive("Loading", !isKnown);
    SetActive(versus::kOpponents, isKnown);
    // The price of the next list depends on when this one was drawn.
    Get<Control>("Bar_Right/00Button_Refresh").SetControlIsEnabled(isKnown);
    Records<ArenaOpponentRow>(versus::kOpponents).Show(std::move(opponents));
}

void ArenaVersusListPanel::UpdateRankDB_State() {
    if (!RankData::Instance().arenaLastRewareded) update();
}

void ArenaVersusListPanel::UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& /*userIds*/) {
    if (serverId != 0) Records<ArenaOpponentRow>(versus::kOpponents).Refresh();
}

void ArenaVersusListPanel::UpdateAmbrelUserDB() {
    Records<ArenaOpponentRow>(versus::kOpponents).Refresh();
}

// While the league is closed, new opponents would be gone before anybody could fight them.
void ArenaVersusListPanel::OnRefreshButton() {
    if (!RankData::IsPlayable()) return GameUI::ToastPopupMessegeWithTextID("Common_BlockGame");
    if (ArenaRefreshListPopupState::SecondsUntilFree() >= 1) {
        Game::Push<ArenaRefreshListPopupState>();
        return;
    }
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "ArenaRefreshListPopupState_NoticeOfRefreshVersusList",
                                                "Common_No", "Common_Yes", AskForNewOpponents);
}

}  // namespace gh
