#pragma once

#include "features/dungeons/screens/GearFloorsPopupState.h"

namespace gh {

// The floors of the equipment dungeon.
class EquipmentDungeonPopupState : public GearFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_DUNGEON_POPUP_STATE;

    EquipmentDungeonPopupState();
};

}  // namespace gh
