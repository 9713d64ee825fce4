#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains the settings of a batch of jewel power-ups.
class JewelBatchPowerUpGuidePoupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_BATCH_POWERUP_GUIDE_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
