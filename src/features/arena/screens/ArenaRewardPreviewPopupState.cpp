#include "features/arena/screens/ArenaRewardPreviewPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/RankData.h"
#include "features/arena/screens/ArenaBoxInfoPopupState.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/social/User.h"
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<ArenaRewardPreviewPopupState> registered("Popup_ArenaRewardPreview2");

constexpr auto RankWord = BossRaidRewardPreviewPopupState::RankWord;

// A last rank of 0 takes in all who stand below the grade before.
std::string RanksOf(const RewardRankArena& reward) {
    constexpr int32_t kByRank = 1;
    if (reward.rank_type != kByRank) return Format("~{0}%", reward.rank_end);
    if (reward.rank_end == 1) return RankWord(1);
    if (reward.rank_end != 0) return "~" + RankWord(reward.rank_end);
    const bool isFirst = &reward == &Game::RSC().reward_rank_arena->list.front();
    return RankWord(isFirst ? 1 : (&reward)[-1].rank_end + 1) + "~";
}

}  // namespace

void ArenaRewardRow::Show(const RewardRankArena* reward) const {
    const auto grade = static_cast<RankerInfo::ArenaGrade>(reward->rsc_id);
    const auto bonus = static_cast<QFGoodsType::Type>(reward->bonus_type);
    ArenaRankIcon::CreateArenaRankIcon(Find("Icon_Grade"), grade, 1, /*raidWinner=*/0);
    SetText("Text_Grade", ArenaUIPopupState::GetStringForGrade(grade));
    SetText("Text_Rank", RanksOf(*reward));
    Get<GoodsLine>("Reward").Show(QFGoodsType::Type::CRYSTAL, reward->reward_qty);
    const auto more = static_cast<QFGoodsType::Type>(reward->bonus_type_2);
    Get<GoodsLine>("Reward2").Show(more, reward->reward_bonus_qty_2, reward->bonus_rsc_id_2);
    if (more == QFGoodsType::Type::DIAMOND)  // These are not those of the shop.
        GameUI::ItemSimpleSummaryByImg(Find("Reward2/Icon"), more, reward->bonus_rsc_id_2, /*isCustom=*/true);
    const bool hasBox = bonus != QFGoodsType::Type::NONE;
    SetActive("Box", hasBox);
    if (hasBox) Get<GoodsLine>("Box").Show(bonus, reward->reward_bonus_qty, reward->bonus_rsc_id);
}

void ArenaRewardPreviewPopupState::Start() {
    BindClick("06Info_Button", [] { Game::Push<ArenaBoxInfoPopupState>(); });
    constexpr int32_t kSoon = 600;
    const LeagueTimes& league = RankData::Instance().league;
    const std::string left = Util::TimeStampToTimeString(league.Left(), false, kSoon, "[#f00000]") + " ";
    SetText("01Title/Text_Time", league.IsCounted() ? LocalizedText::Get("Common_Tallying")
                                                    : LocalizedText::Get("Common_WeeklyRankingDeadLine") + " : " +
                                                          LocalizedText::Get("Common_PreLeft", left));
    SetRewardInfo();
}

void ArenaRewardPreviewPopupState::SetRewardInfo() const {
    std::vector<const RewardRankArena*> rewards;
    for (const RewardRankArena& reward : Game::RSC().reward_rank_arena->list) rewards.push_back(&reward);
    const auto grade = static_cast<int32_t>(RankData::Instance().arenaMyInfo->rankerInfo.grade);
    const auto mine = std::ranges::find(rewards, grade, &RewardRankArena::rsc_id);
    auto& list = Records<ArenaRewardRow>("05RewardInfo");
    const std::optional chosen = mine == rewards.end() ? std::nullopt : std::optional(*mine);
    list.Select(chosen);
    list.Show(std::move(rewards));
    if (chosen) list.ScrollTo(*chosen);
}

}  // namespace gh
