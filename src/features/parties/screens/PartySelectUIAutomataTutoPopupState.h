#pragma once

#include "ui/PopupState.h"

namespace gh {

// Explains the automatic change of heroes by an example.
class PartySelectUIAutomataTutoPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::PARTY_SELECT_UI_AUTUMATIC_TUTO_POPUP_STATE;

    void Start() override;

private:
    void OnOK() { Close(); }
};

}  // namespace gh
