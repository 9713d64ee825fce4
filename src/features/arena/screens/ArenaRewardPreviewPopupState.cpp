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
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const PopupClass<ArenaRewardPreviewPopupState> registered;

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
    ShowGoods("Icon_Reward", "Text_RewardNumber", QFGoodsType::Type::CRYSTAL, 0, reward->reward_qty);
    ShowGoods("Icon_Reward2", "Text_RewardBoxNumber", static_cast<QFGoodsType::Type>(reward->bonus_type_2),
              reward->bonus_rsc_id_2, reward->reward_bonus_qty_2);
    const bool hasBox = bonus != QFGoodsType::Type::NONE;
    SetActive("Box", hasBox);
    SetActive("Text_RewardlegendNumber", hasBox);
    if (hasBox) ShowGoods("Box", "Text_RewardlegendNumber", bonus, reward->bonus_rsc_id, reward->reward_bonus_qty);
}

void ArenaRewardRow::ShowGoods(std::string_view icon, std::string_view amount, QFGoodsType::Type type, int32_t rscId,
                               int32_t quantity) const {
    using Goods = QFGoodsTypeInstance;
    const bool isForRank = type == QFGoodsType::Type::DIAMOND;  // Which are not those of the shop.
    GoodsPicture::On(Get(icon)).ShowPlain(type, rscId);
    GameUI::ItemSimpleSummaryByImg(Find(icon), type, rscId, isForRank);
    SetText(amount, Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, quantity));
}

void ArenaRewardPreviewPopupState::Start() {
    BindClick("06Info_Button", [] { Game::Push<ArenaBoxInfoPopupState>(); });
    constexpr int32_t kSoon = 600;
    const std::string left =
        Util::TimeStampToTimeString(RankData::Instance().league.Left(), false, kSoon, "[#f00000]") + " ";
    SetText("01Title/Text_Time",
            LocalizedText::Get("Common_WeeklyRankingDeadLine") + " : " + LocalizedText::Get("Common_PreLeft", left));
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
