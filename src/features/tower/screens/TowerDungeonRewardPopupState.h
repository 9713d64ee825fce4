#pragma once

#include <vector>

#include "features/tower/screens/TowerFloorSlotListItemContainer.h"
#include "ui/PopupState.h"

namespace gh {

struct TowerRewards {
    int32_t mode = 0;                // TowerInfoDB::TOWER_MODE
    std::vector<TowerFloor> floors;  // From the first on.
};

// Lists what the floors of a mode pay when they are first cleared, and what its three further conditions pay.
class TowerDungeonRewardPopupState : public PopupWith<TowerRewards> {
public:
    static constexpr auto kId = SUB_GAME_STATE::TOWER_DUNGEON_REWARD_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
