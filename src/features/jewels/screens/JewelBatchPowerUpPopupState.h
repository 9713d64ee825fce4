#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Powers up many jewels in one go.
class JewelBatchPowerUpPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_BATCH_POWER_UP_POPUP_STATE;

    // Forgets the jewels and fetches them again.
    void ErrorRoutine() { Pending("JewelBatchPowerUpPopupState::ErrorRoutine"); }
};

inline const PopupClass<JewelBatchPowerUpPopupState> kJewelBatchPowerUpPopupClass;

}  // namespace gh
