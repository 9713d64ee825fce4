#pragma once

#include "ui/UnbuiltPopupState.h"

namespace gh {

// The screen on which the player chooses a party and starts a battle.
class PartySelectUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE;

    float PrevNormalScrollPosition = 0;
};

inline const PopupClass<PartySelectUIPopupState> kPartySelectUIPopupClass;

}  // namespace gh
