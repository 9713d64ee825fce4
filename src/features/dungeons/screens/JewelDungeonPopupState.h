#pragma once

#include "features/dungeons/screens/GearFloorsPopupState.h"

namespace gh {

// The floors of the jewel dungeon.
class JewelDungeonPopupState : public GearFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_DUNGEON_POPUP_STATE;

    JewelDungeonPopupState();
};

}  // namespace gh
