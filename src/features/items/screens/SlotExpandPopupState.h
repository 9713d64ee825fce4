#pragma once

#include "features/items/SlotExpandType.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Sells more slots of an inventory.
class SlotExpandPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SLOT_EXPAND_POPUP;
    using ExpandType = SlotExpandType;  // It stands outside the class so that GameUI.h can declare it.
};

inline const PopupClass<SlotExpandPopupState> kSlotExpandPopupClass;

}  // namespace gh
