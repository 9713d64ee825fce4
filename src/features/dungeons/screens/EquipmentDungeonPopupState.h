#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The floors of the equipment dungeon.
class EquipmentDungeonPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_DUNGEON_POPUP_STATE;

    void OnInitPopupNetworkCallback() { Pending("EquipmentDungeonPopupState::OnInitPopupNetworkCallback"); }
};

inline const PopupClass<EquipmentDungeonPopupState> kEquipmentDungeonPopupClass;

}  // namespace gh
