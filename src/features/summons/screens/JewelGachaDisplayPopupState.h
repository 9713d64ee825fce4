#pragma once

#include "features/summons/screens/RevealPopupState.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Reveals a jewel or a rune.
class JewelGachaDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_GACHA_DISPLAY_POPUP_STATE;
    using Opening = Reveal;

    Reveal given;

protected:
    void ForgetOpening() override { given = {}; }
};

inline const PopupClass<JewelGachaDisplayPopupState> kJewelGachaDisplayPopupClass;

}  // namespace gh
