#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Presents a hero whom the player has just gained.
class UnitdetailinfoState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_DETAIL_INFO_STATE;

    void InitTextTable() { Pending("UnitdetailinfoState::InitTextTable"); }
};

inline const PopupClass<UnitdetailinfoState> kUnitdetailinfoClass;

}  // namespace gh
