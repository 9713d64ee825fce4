// The result of an arena match: points, honour, and how the player has fared against the present opponents.

#include <algorithm>

#include "battle/loop/Battle.h"
#include "battle/loop/HudObjects.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/Battlefield.h"
#include "core/SaturatingAdd.h"
#include "features/arena/RankData.h"
#include "features/guild/GuildMissionManager.h"
#include "features/social/User.h"
#include "net/QFServerManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using Match = RankerInfo::ArenaResultState;

void ShowPointIcons(const ObjectPart& panel, bool show) {
    panel.SetActive("02BattlePoint/Icon_BattlePoint", show);
    panel.SetActive("03HonorPoint/Icon_HonorPoint", show);
}

void ShowPoints(const ResultPanel& panel, const BattleResultReward& reward) {
    using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
    const auto amount = [](auto type, double value) { return QFGoodsTypeInstance::GetGoodsAmountDisplay(type, value); };
    const double change = reward.pvp_score;
    panel.SetText("02BattlePoint/Text_BattlePointNumber", amount(AMOUNT, reward.pvp_total));
    panel.SetText("02BattlePoint/Text_BonusPoint",
                  change == 0 ? "" : amount(change > 0 ? PLUS_AMOUNT : MINUS_AMOUNT, std::abs(change)));
    panel.SetText("03HonorPoint/Text_HonorPointNumber", amount(MUL_AMOUNT, reward.honor_point));
}

// The matches in the order in which they were fought, and then those to come.
std::vector<const RankerInfo*> MatchesOf(const RankData& arena) {
    std::vector<const RankerInfo*> matches;
    for (const auto& opponent : arena.ArenaVersusList) matches.push_back(&opponent->rankerInfo);
    const auto toCome = std::ranges::stable_partition(
        matches, [](const RankerInfo* match) { return match->state != Match::NotPlayed; });
    std::ranges::stable_sort(matches.begin(), toCome.begin(), {}, &RankerInfo::date_start);
    return matches;
}

void MarkMatches(const ResultPanel& panel, const RankData& arena) {
    constexpr std::pair<Match, std::string_view> kMarks[] = {
        {Match::Won, "WIN"}, {Match::Lost, "LOSE"}, {Match::Draw, "DRAW"}};
    for (int number = 1; const RankerInfo* match : MatchesOf(arena)) {
        const ObjectPart slot(panel.FindOptional(Format("04Record/{0}", number)));
        for (const auto& [outcome, mark] : kMarks) {
            slot.SetActive(mark, match->state == outcome);
            if (match->state == outcome) ++number;
        }
    }
}

void ShowVerdict(const BattleResult& result) {
    constexpr std::string_view kLabel = "01Result/Text_WIN";
    if (QFServerManager::IsChinaServerAndLanguage())
        result.panel.SetTextById(kLabel, result.IsWon()    ? "Common_Win"
                                         : result.IsLost() ? "Common_Lose"
                                                           : "Common_Draw");
    else
        result.panel.SetText(kLabel, result.IsWon() ? "WIN" : result.IsLost() ? "LOSE" : "DRAW");
}

}  // namespace

void BattleResult::SetSceneForPVP() {
    SetAniState(RESULT_ANI_STATE::NONE);
    OpenPanel("BattleHUD/PVP/BattleResult");
    panel.ShowTitle();
    const ObjectPart objects(panel.RootObj());
    ShowPointIcons(objects, false);
    Hud::WhenCompleted(panel.RootObj(), [objects] { ShowPointIcons(objects, true); });

    RankData& arena = RankData::Instance();
    ShowPoints(panel, reward);
    panel.SetTextById("04Record/Text_Record", "BattleResult_BattleResultState", arena.arenaBattleCountForThisList(),
                      arena.arenaWinCountForThisList());
    if (BattleInfo::Instance().CurrentPVPRevengeIDX == 0) MarkMatches(panel, arena);
    ShowVerdict(*this);

    UserStat& stat = UserStat::MyStat();
    stat.SetHonorPoint(SaturatingAdd(stat.HonorPoint(), reward.honor_point));
    if (IsWon()) {
        using enum QFGuild::CONDITION_TYPE;
        GuildMissionManager::ReportDeed(
            QFGuild::MISSION_TYPE::DUNGEON_CLEAR,
            {{BATTLE_TYPE, QFGuild::BATTLE_TYPE_VALUE::ARENA}, {CHECK_ARENA_WIN_POINT, reward.pvp_total}});
    }
    Battlefield::Running().After(2, [this] { SetAniState(RESULT_ANI_STATE::PVP_END); });
}

}  // namespace gh
