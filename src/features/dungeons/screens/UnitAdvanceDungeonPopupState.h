#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The floors of the hero-advance dungeon.
class UnitAdvanceDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_ADVANCE_DUNGEON_POPUP_STATE;

    void RefreshList() { Pending("UnitAdvanceDungeonPopupState::RefreshList"); }
};

inline const PopupClass<UnitAdvanceDungeonPopupState> kUnitAdvanceDungeonPopupClass;

}  // namespace gh
