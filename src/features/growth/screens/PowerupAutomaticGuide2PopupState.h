#pragma once

#include "ui/PopupState.h"

namespace gh {

// Goes on with the rules of the materials.
class PowerupAutomaticGuide2PopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::POWERUP_AUTOMATIC_GUIDE2_POPUP_STATE;
};

}  // namespace gh
