#pragma once

#include "data/schema/ExploreRows.h"
#include "player/screens/RewardPopupState.h"

namespace gh {

// Announces a rare reward.
class GenericRewardPopupState : public RewardPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::GENERIC_REWARD_POPUP_STATE;

    static void Open(const ExploreRewardItem& reward);
};

}  // namespace gh
