#include "features/secret/screens/SecretDungeonEventRewardInfoPopupState.h"

#include "app/Game.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonEventRewardInfoPopupState> registered("SecretDungeon/Popup_EventDungeonRewardInfo");

struct BoxGoodsRow : ScreenComponent<> {
    void Show(const SecretDungeonEventReward& reward) {
        Get<GoodsLine>("").Show(QFGoodsType::Type{reward.reward_type}, reward.reward_amount, reward.reward_rsc_id);
    }
};

}  // namespace

void SecretDungeonEventRewardInfoPopupState::Open(int32_t boss_rsc_id) {
    Game::Push<SecretDungeonEventRewardInfoPopupState>({boss_rsc_id});
}

void SecretDungeonEventRewardInfoPopupState::Start() {
    SetTextById("02Info01/Text_Title", EventRankRewards::HoldsMyth(given.boss_rsc_id)
                                           ? "SecretDungeonEventRewardInfoPopupState_GodReward"
                                           : "SecretDungeonEventRewardInfoPopupState_LegendReward");
    ShowBox("02Info01/Reward", EventRankRewards::RewardType::Clear);
    ShowBox("03Info02/Reward", EventRankRewards::RewardType::Fail);
}

// A hero among them is the boss.
void SecretDungeonEventRewardInfoPopupState::ShowBox(std::string_view list, EventRankRewards::RewardType type) const {
    std::vector<SecretDungeonEventReward> goods;
    for (const SecretDungeonEventReward* row : EventRankRewards::GetRewardList(given.boss_rsc_id, type)) {
        SecretDungeonEventReward& entry = goods.emplace_back(*row);
        if (QFGoodsType::Type{entry.reward_type} == QFGoodsType::Type::UNIT_APPOINT)
            entry.reward_rsc_id = given.boss_rsc_id;
    }
    Records<BoxGoodsRow>(list).Show(std::move(goods));
}

}  // namespace gh
