/*
 * Lists the league's rank rewards under a line with the time left, or with a notice while the
 * league is being tallied. Start gathers pointers to the records of reward_rank_boss_raid, marks
 * the one for the player's group and passes them all to the list. Each row then words its ranks
 * through RangeOf and RankWord.
 */
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/worldboss/BossRaidInfo.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<BossRaidRewardPreviewPopupState> registered("Popup_BossRaidRewardPreview");

std::string RangeOf(const RewardRankBossRaid& reward) {
    constexpr int32_t kByRank = 1;
    if (reward.rank_type != kByRank) return Format("~{0}%", reward.rank_end);
    const std::string last = BossRaidRewardPreviewPopupState::RankWord(reward.rank_end);
    // rank_start itself lies outside the range: 0 to 1 is the first rank alone and shows just its
    // word, while 3 to 10 covers ranks 4 to 10 and shows "~" before the word for 10.
    return reward.rank_end - reward.rank_start == 1 ? last : "~" + last;
}

}  // namespace

std::string BossRaidRewardPreviewPopupState::RankWord(int32_t rank) {
    constexpr std::string_view kKeys[] = {"Common_RankTH", "Common_RankST", "Common_RankND", "Common_RankRD"};
    // Index 0 serves each rank outside 1 to 3, so 4 and 10 both take Common_RankTH.
    return LocalizedText::Get(kKeys[rank >= 1 && rank <= 3 ? rank : 0], rank);
}

void BossRaidRewardRow::Show(const RewardRankBossRaid* reward) const {
    SetText("Text_Rank", RangeOf(*reward));
    Get<GoodsLine>("Reward").Show(static_cast<QFGoodsType::Type>(reward->reward_type), reward->reward_qty);
    Get<GoodsLine>("Reward2").Show(static_cast<QFGoodsType::Type>(reward->bonus_type), reward->reward_bonus_qty,
                                   reward->bonus_rsc_id);
}

void BossRaidRewardPreviewPopupState::Start() {
    const BossRaidInfo& info = BossRaidInfo::Instance();
    SetText("01Title/Text_Time", info.league.IsCounted()
                                     ? LocalizedText::Get("Common_Tallying")
                                     : LocalizedText::Get("BossRaidRewardPreviewPopupState_RewardTime") + ": " +
                                           Util::TimeStampToTimeString(info.league.Left()));
    HelpPopupState::SetHelpBtn(RootObj(), "HelpButton", HelpPopupState::MenuIndex::BossRaid_Info);

    std::vector<const RewardRankBossRaid*> rewards;
    for (const RewardRankBossRaid& reward : Game::RSC().reward_rank_boss_raid->list) rewards.push_back(&reward);
    auto& list = Records<BossRaidRewardRow>("05RewardInfo");
    const int32_t group = info.MyInfo.group;
    // The group counts from 1 in the table's order, so group 3 marks rewards[2], and 0 or a number
    // past the end marks nothing. This must come before Show, since the vector is moved away
    // there.
    if (group >= 1 && group <= std::ssize(rewards)) list.Select(rewards[group - 1]);
    list.Show(std::move(rewards));
}

}  // namespace gh
