#include "features/exploration/screens/GenericRewardPopupState.h"

#include "app/Game.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

const PopupClass<GenericRewardPopupState> registered("Popup_Reward");

}  // namespace

void GenericRewardPopupState::Open(const ExploreRewardItem& reward) {
    Game::Push<GenericRewardPopupState>(
        {.title = QFGoodsTypeInstance::GetGoodsName(reward.RewardType(), reward.reward_rsc_id),
         .product = "x" + std::to_string(reward.reward_amount),
         .type = reward.RewardType(),
         .rscId = reward.reward_rsc_id});
}

}  // namespace gh
