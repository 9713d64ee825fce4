#pragma once

#include "ui/PopupState.h"

namespace gh {

// Shows the missions that a raid battle has fulfilled, and what they pay. The battle's result follows.
class WorldRaidMissionBonusRewardPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_MISSION_REWARD_POPUP_STATE;

    static void OnOpen();  // Without such pay the result comes at once.

    void Start() override;
    void End() override;
};

}  // namespace gh
