/*
 * Previews the raid's payouts on two tabs, both filled once in Start; a tap on a tab only switches
 * which half is visible. ShowRanks and ShowPlacesInGroup take their tables from Game::RSC() and
 * the player's standing from WorldRaidManager, and ShowRewards turns them into a list with the
 * matching row selected. The two static helpers turn a table row into words or goods and need no
 * open screen.
 */
#include "features/worldraid/screens/WorldRaidRewardPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RaidRows.h"
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"
#include "features/worldraid/WorldRaidManager.h"
#include "features/worldraid/screens/WorldRaidBonusRewardPopupState.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<WorldRaidRewardPopupState> registered("WorldRaid/Popup_WorldRaidRewardPreview");

struct RankRewardInfo : ScreenComponent<> {
    void Show(const RewardWorldRaid* reward) {
        // A type of 0 or less means that there is no second reward. The slot is switched in both
        // cases, so a widget that is filled again does not keep the state of its former record.
        const bool hasSecond = reward->reward_type_2 > 0;
        SetText("Text_Rank", WorldRaidRewardPopupState::RanksOf(*reward));
        ShowGoods("Reward_1", reward->reward_type_1, reward->reward_rsc_id_1, reward->reward_qty_1);
        SetActive("Reward_2", hasSecond);
        if (hasSecond) ShowGoods("Reward_2", reward->reward_type_2, reward->reward_rsc_id_2, reward->reward_qty_2);
        SetText("Text_RewardBoxNumber", QFGoodsTypeInstance::GetGoodsAmountDisplay(
                                            QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE::MUL_AMOUNT, reward->bonus_qty));
        const std::string chosen = Format("Icon_Box{0}", reward->bonus_img_id);
        // The name must match exactly: a bonus_img_id of 3 leaves only Icon_Box3 visible, and an
        // id without a picture hides them all.
        for (GameObject* picture : Get("Box/Button/Pictures").Children()) picture->SetActive(picture->name == chosen);
    }

private:
    void ShowGoods(std::string_view path, int32_t type, int32_t rscId, int32_t amount) const {
        Get<GoodsLine>(path).Show(static_cast<QFGoodsType::Type>(type), amount, rscId);
    }
};

struct GroupRewardInfo : ScreenComponent<> {
    void Show(const RewardWorldRaidGroup* reward) {
        SetTextById("Text_Rank", "WorldRaidRewardPopupState_GroupRankText", reward->rank, reward->bonus_scale);
    }
};

// Shows the rows of a table, and marks the one whose field has the value.
template <class Row, class Record>
void ShowRewards(const ScreenPart& screen, std::string_view path, const std::vector<Record>& table,
                 int32_t Record::* field, int32_t marked) {
    // The list gets addresses of the table's rows, not copies, so the table has to outlive it. The
    // ones passed below belong to Game::RSC().
    std::vector<const Record*> rows;
    for (const Record& row : table) rows.push_back(&row);
    const auto mine = std::ranges::find(rows, marked, [=](const Record* row) { return row->*field; });
    auto& list = screen.Records<Row>(path);
    // A value that no row has gives nullopt, so nothing is marked. The iterator points into rows,
    // so it must be read before the vector is moved into Show.
    list.Select(mine == rows.end() ? std::nullopt : std::optional(*mine));
    list.Show(std::move(rows));
}

}  // namespace

std::string WorldRaidRewardPopupState::RanksOf(const RewardWorldRaid& reward) {
    constexpr int32_t kByRank = 1;
    // For rank type 1 the end is a place: 1 gives the bare rank word, and 3 gives "~" and the word
    // for 3. For other types it is a percentage, so 10 becomes "~10%".
    if (reward.rank_type != kByRank) return Format("~{0}%", reward.rank_end);
    return (reward.rank_end == 1 ? "" : "~") + BossRaidRewardPreviewPopupState::RankWord(reward.rank_end);
}

std::vector<QFGoodsTypeInstance> WorldRaidRewardPopupState::BonusesOf(const RewardWorldRaid& reward) {
    // The columns are lined up in the order that the goods constructor below takes them, with the
    // amount before the id.
    const struct {
        int32_t type, amount, rscId;
    } entries[] = {{reward.bonus_type_1, reward.reward_bonus_qty_1, reward.bonus_rsc_id_1},
                   {reward.bonus_type_2, reward.reward_bonus_qty_2, reward.bonus_rsc_id_2},
                   {reward.bonus_type_3, reward.reward_bonus_qty_3, reward.bonus_rsc_id_3},
                   {reward.bonus_type_4, reward.reward_bonus_qty_4, reward.bonus_rsc_id_4},
                   {reward.bonus_type_5, reward.reward_bonus_qty_5, reward.bonus_rsc_id_5}};
    std::vector<QFGoodsTypeInstance> goods;
    for (const auto& [type, amount, rscId] : entries) {
        // A type of 0 or less marks an unused column group, so the result holds between none and
        // five goods, in column order.
        if (type > 0) goods.emplace_back(static_cast<QFGoodsType::Type>(type), amount, rscId);
    }
    return goods;
}

void WorldRaidRewardPopupState::Start() {
    BindClick("02Top_TapMenu/Rank", [this] { ShowTab(/*isOfGroup=*/false); });
    BindClick("02Top_TapMenu/Group", [this] { ShowTab(/*isOfGroup=*/true); });
    ShowRanks();
    ShowPlacesInGroup();
}

void WorldRaidRewardPopupState::ShowTab(bool isOfGroup) const {
    SetActive("03RankReward", !isOfGroup);
    SetActive("04GroupReward", isOfGroup);
}

void WorldRaidRewardPopupState::ShowRanks() const {
    // The record handed on is the table's own row, because ShowRewards lists addresses.
    Records<RankRewardInfo>("03RankReward/01RewardInfo").OnTap("Box/Button", [](const RewardWorldRaid* reward) {
        Game::Push<WorldRaidBonusRewardPopupState>(reward);
    });
    ShowRewards<RankRewardInfo>(*this, "03RankReward/01RewardInfo", Game::RSC().reward_world_raid->list,
                                &RewardWorldRaid::rsc_id,
                                Game::worldRaidManager().worldRaidGroupInfo.group_reward_grade);
}

void WorldRaidRewardPopupState::ShowPlacesInGroup() const {
    const RewardWorldRaidGroupProtocol& shares = *Game::RSC().reward_world_raid_group;
    const WorldRaidUserInfo& player = Game::worldRaidManager().worldRaidUserInfo;
    // A player with the fixed share is looked up as place 0, which marks no rival row as long as
    // the table's ranks start at 1.
    ShowRewards<GroupRewardInfo>(*this, "04GroupReward/RivalRate/Places", shares.rival_group,
                                 &RewardWorldRaidGroup::rank,
                                 player.reward_type == WorldRaidUserInfo::kRival ? player.MyRank() : 0);
    // The fixed share is shown as a single rate, taken from the first row. An empty table leaves
    // the text as it was.
    if (!shares.fixed_group.empty())
        SetTextById("04GroupReward/FixedRate/Grade1/Text_Rank", "WorldRaidRewardPopupState_GroupFixedText",
                    shares.fixed_group.front().bonus_scale);
    SetActive("04GroupReward/FixedRate/Grade1/Select", player.reward_type == WorldRaidUserInfo::kFixed);
}

}  // namespace gh
