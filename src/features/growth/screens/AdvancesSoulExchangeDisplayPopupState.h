#pragma once

#include "engine/base/Pending.h"
#include "features/summons/screens/Reveal.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Reveals souls that the player has gained.
class AdvancesSoulExchangeDisplayPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_SOUL_EXCHNAGE_DISPLAY;

    static void OnOpen(const Reveal& reveal) { Pending("AdvancesSoulExchangeDisplayPopupState::OnOpen", reveal); }
};

inline const PopupClass<AdvancesSoulExchangeDisplayPopupState> kAdvancesSoulExchangeDisplayPopupClass;

}  // namespace gh
