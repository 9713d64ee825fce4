#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The choice between the equipment dungeons.
class EquipmentDungeonSelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_DUNGEUN_SELECT_POPUP_STATE;

    void UpdateAsset() { Pending("EquipmentDungeonSelectPopupState::UpdateAsset"); }
};

inline const PopupClass<EquipmentDungeonSelectPopupState> kEquipmentDungeonSelectPopupClass;

}  // namespace gh
