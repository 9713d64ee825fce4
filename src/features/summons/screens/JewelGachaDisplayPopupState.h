#pragma once

#include "engine/base/Pending.h"
#include "features/summons/screens/Reveal.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Reveals a jewel or a rune.
class JewelGachaDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_GACHA_DISPLAY_POPUP_STATE;

    static void OnOpen(const Reveal& reveal) { Pending("JewelGachaDisplayPopupState::OnOpen", reveal); }
};

inline const PopupClass<JewelGachaDisplayPopupState> kJewelGachaDisplayPopupClass;

}  // namespace gh
