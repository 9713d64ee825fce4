#pragma once

#include "ui/PopupState.h"

namespace gh {

struct RewardWorldRaid;

// What a bonus box of the world raid may hold.
class WorldRaidBonusRewardPopupState : public PopupWith<const RewardWorldRaid*> {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_BONUS_REWARD_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
