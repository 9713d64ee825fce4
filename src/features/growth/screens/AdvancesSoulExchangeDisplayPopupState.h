#pragma once

#include "features/summons/screens/RevealPopupState.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Reveals souls.
class AdvancesSoulExchangeDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_SOUL_EXCHNAGE_DISPLAY;
    using Opening = Reveal;

    Reveal given;

protected:
    void ForgetOpening() override { given = {}; }
};

inline const PopupClass<AdvancesSoulExchangeDisplayPopupState> kAdvancesSoulExchangeDisplayPopupClass;

}  // namespace gh
