#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

struct Stage;

// The party screen of the rune dungeon.
class RunePartySelectPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_PARTY_SELECT_POPUP_STATE;

    static void OpenPopup(Stage* stage) { Pending("RunePartySelectPopupState::OpenPopup", stage); }
    void StopAutoPlay() { Pending("RunePartySelectPopupState::StopAutoPlay"); }
    void SetUIEnable(bool enable) { Pending("RunePartySelectPopupState::SetUIEnable", enable); }
};

inline const PopupClass<RunePartySelectPopupState> kRunePartySelectPopupClass;

}  // namespace gh
