#pragma once

#include "features/heroes/screens/EnemyInfoPopupState.h"

namespace gh {

// Tells about a boss of the tower, with all its skills.
class UnitBossInfoPopupState : public EnemyInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_BOSS_INFO_POPUPSTATE;
    static constexpr int32_t awakendSkillCount = 3;  // An enemy with no more than these gets the ordinary account.

    UnitBossInfoPopupState() : EnemyInfoPopupState("UnitBossInfoPopupState_Msg_{0}") {}

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& boss);  // Nothing without one.
};

}  // namespace gh
