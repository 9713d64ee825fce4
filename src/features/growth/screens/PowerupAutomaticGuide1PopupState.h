#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains the rules of the automatic power-up: first those of the hero. It comes by itself once on a device.
class PowerupAutomaticGuide1PopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::POWERUP_AUTOMATIC_GUIDE1_POPUP_STATE;

    void Start() override;
};

}  // namespace gh
