#pragma once

#include "features/heroes/screens/EnemyInfoPopupState.h"

namespace gh {

class BossRaidItem;

// Tells about a world boss, with all his skills.
class BossRaidInfoUIPopupState : public EnemyInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_BOSS_INFO_POPUP_STATE;

    BossRaidInfoUIPopupState() : EnemyInfoPopupState("BossRaidInfoUIPopupState_Msg_{0}") {}

    static void OnOpen(const BossRaidItem& boss);
};

}  // namespace gh
