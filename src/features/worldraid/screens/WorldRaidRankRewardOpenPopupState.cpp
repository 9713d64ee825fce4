/*
 * Plays out what a raid has paid as one sequence. Start writes the group's rank and its reward
 * band, then launches Present, which waits for the box to open, rewrites the same two text lines
 * with the player's own rank and bonus percentage, reveals the goods and closes on a touch. The
 * data comes from the WorldRaidRankReward passed to OnOpen, while the tables in Game::RSC() supply
 * the band and the percentage. End reports the achievements.
 */
#include "features/worldraid/screens/WorldRaidRankRewardOpenPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/worldraid/screens/WorldRaidRewardPopupState.h"
#include "ui/QFSound.h"
#include "ui/widgets/PrizeBox.h"
#include "ui/widgets/TouchBox.h"

namespace gh {
namespace {

const PopupClass<WorldRaidRankRewardOpenPopupState> registered("WorldRaid/Popup_WorldRaidRankRewardOpen");

constexpr std::string_view kRankWords = "RankInfo/RankText", kRewardWords = "RankInfo/RewardText";

// The percentage at which the player gets the bonus. The fixed one may have a single row for all.
int32_t BonusRateOf(const WorldRaidRankReward& reward) {
    // A rival share needs a row for exactly myRank, else the rate is 0. A fixed share falls back
    // to the first row: with a single row for rank 1 and a myRank of 4, that row's bonus_scale is
    // used. An empty table gives 0.
    const RewardWorldRaidGroupProtocol& shares = *Game::RSC().reward_world_raid_group;
    const bool isRival = reward.rewardType == WorldRaidUserInfo::kRival;
    const auto& rows = isRival ? shares.rival_group : shares.fixed_group;
    const auto mine = std::ranges::find(rows, reward.myRank, &RewardWorldRaidGroup::rank);
    if (mine != rows.end()) return mine->bonus_scale;
    return isRival || rows.empty() ? 0 : rows.front().bonus_scale;
}

}  // namespace

void WorldRaidRankRewardOpenPopupState::OnOpen(WorldRaidRankReward reward) {
    Game::Push<WorldRaidRankRewardOpenPopupState>(std::move(reward));
}

void WorldRaidRankRewardOpenPopupState::Start() {
    bars = {.frame = true};
    SetTextById(kRankWords, "WorldRaidRankRewardOpenPopupState_GroupRank", given.groupRank);
    const auto& grades = Game::RSC().reward_world_raid->list;
    const auto grade = std::ranges::find(grades, given.grade, &RewardWorldRaid::rsc_id);
    if (grade != grades.end())
        SetTextById(kRewardWords, "WorldRaidRankRewardOpenPopupState_GroupRankRewar",
                    WorldRaidRewardPopupState::RanksOf(*grade));
    QFSound::PlaySE("General_PopUp_Good");
    StartRoutine(Present());
}

Routine WorldRaidRankRewardOpenPopupState::Present() {
    constexpr int32_t kBoxes = 6;
    auto& box = Get<TouchBox>("RewardFrame");
    // The grade is held within 1 to 6 for the box, so 0 opens it as 1 and 9 as 6.
    co_await box.Opened(std::clamp(given.grade, 1, kBoxes));
    const int32_t rate = BonusRateOf(given);
    SetTextById(kRankWords, "WorldRaidRankRewardOpenPopupState_GroupMyRank", given.myRank);
    SetTextById(kRewardWords, "WorldRaidRankRewardOpenPopupState_GroupMyRankRate", rate);

    // The rewards are copied, not moved, because the callback below still needs their count. With
    // 2 rewards and 3 bonuses, indices 2 to 4 get the percentage label.
    std::vector<QFGoodsTypeInstance> goods = given.rewards;
    goods.insert(goods.end(), given.bonuses.begin(), given.bonuses.end());
    co_await Get<PrizeBox>("RewardFrame").Reveal(std::move(goods), [this, rate](const ScreenPart& gain, int index) {
        if (index >= std::ssize(given.rewards))
            gain.SetTextById("Icon/Bonus", "WorldRaidRankRewardOpenPopupState", rate);
    });
    co_await box.Touched();
    Close();
}

void WorldRaidRankRewardOpenPopupState::End() {
    constexpr int32_t kTop = 3;
    using enum Achievement::PURPOSE_TYPE;
    // The lower bound keeps out a rank of 0, the default of both fields.
    const auto isAtTop = [](int32_t rank) { return rank >= 1 && rank <= kTop; };
    if (isAtTop(given.grade)) AchievementManager::DoAchievement(WORLDRAID_REWARD_GROUP_BY_3, 1);
    if (isAtTop(given.myRank)) AchievementManager::DoAchievement(WORLDRAID_RANK_BY_TOP3, 1);
}

}  // namespace gh
