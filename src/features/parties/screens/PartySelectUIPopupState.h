#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The screen on which the player chooses a party and starts a battle.
class PartySelectUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE;

    float PrevNormalScrollPosition = 0;

    void OnUnitSlotExtend() { Pending("PartySelectUIPopupState::OnUnitSlotExtend"); }
    void SetUIAutoPlay() { Pending("PartySelectUIPopupState::SetUIAutoPlay"); }
};

inline const PopupClass<PartySelectUIPopupState> kPartySelectUIPopupClass;

}  // namespace gh
