#pragma once

#include "features/heroes/screens/EnemyInfoPopupState.h"

namespace gh {

// Tells about one of those who wait in the waves of the world raid.
class WorldRaidBossUnitInfoPopupState : public EnemyInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_BOSS_UNIT_INFO_POPUP_STATE;

    WorldRaidBossUnitInfoPopupState() : EnemyInfoPopupState("WorldRaidInfoUIPopupState_Msg_{0}", kWithNormalSkill) {}

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& enemy);  // Nothing without one.
};

}  // namespace gh
