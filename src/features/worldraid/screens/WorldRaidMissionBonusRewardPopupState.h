#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Shows the rewards of the raid's missions, if there are any, and then the battle's result.
class WorldRaidMissionBonusRewardPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_MISSION_REWARD_POPUP_STATE;

    static void OnOpen() { Pending("WorldRaidMissionBonusRewardPopupState::OnOpen"); }
};

inline const PopupClass<WorldRaidMissionBonusRewardPopupState> kWorldRaidMissionBonusRewardPopupClass;

}  // namespace gh
