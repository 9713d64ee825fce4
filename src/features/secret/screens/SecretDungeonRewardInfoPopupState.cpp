#include "features/secret/screens/SecretDungeonRewardInfoPopupState.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "features/secret/SecretBoss.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonRewardInfoPopupState> registered("SecretDungeon/Popup_SecretDungeon_Reward");

// Without a first reward there is only the one for the win.
std::vector<QFGoodsTypeInstance> UsualRewards(const SecretDungeonReward& row, int32_t boss) {
    std::vector<QFGoodsTypeInstance> rewards;
    if (row.reward_1_type != 0) rewards.emplace_back(QFGoodsType::Type{row.reward_1_type}, row.reward_1_amount, boss);
    if (row.reward_1_type != 0 && row.reward_2_type != 0)
        rewards.emplace_back(QFGoodsType::Type{row.reward_2_type}, row.reward_2_amount, row.reward_2_rsc_id);
    rewards.emplace_back(QFGoodsType::Type{row.clear_reward_type}, row.clear_reward_amount);
    return rewards;
}

}  // namespace

void SecretDungeonRewardInfoPopupState::Open(int32_t boss_rsc_id) {
    Game::Push<SecretDungeonRewardInfoPopupState>({boss_rsc_id});
}

void SecretDungeonRewardInfoPopupState::Start() {
    SetRewardList();
}

void SecretDungeonRewardInfoPopupState::SetRewardList() const {
    const int32_t key = SecretBoss::RewardKey(given.boss_rsc_id);
    const GhRSC& tables = Game::RSC();
    std::vector<QFGoodsTypeInstance> usual;
    if (const SecretDungeonReward* row = tables.secret_dungeon_reward->tDic.Find(key)) {
        usual = UsualRewards(*row, given.boss_rsc_id);
        if (row->reward_1_type != 0)
            SetTextById("02RewardList/title01/Text", "SecretDungeonRewardInfoPopupState_BossForRank",
                        row->reward_1_rank_limit);
    }
    for (int32_t number = 1; number <= 3; ++number) {
        const std::string place = Format("02RewardList/0{0}", number);
        const bool isUsed = number <= std::ssize(usual);
        SetActive(place, isUsed);
        if (isUsed) Get<GoodsLine>(place).Show(usual[number - 1]);
    }
    const SecretDungeonGoodsReward* paid = tables.secret_dungeon_goods_reward->tDic.Find(key);
    SetActive("02RewardList/04", paid);
    if (paid)
        Get<GoodsLine>("02RewardList/04")
            .Show(QFGoodsType::Type{paid->goods_reward_type}, paid->goods_reward_amount, paid->goods_reward_rsc_id);
}

}  // namespace gh
