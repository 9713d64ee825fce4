#pragma once

#include "ui/PopupState.h"

namespace gh {

// Asks before the pool of the scroll exchange is filled anew.
class UnitTicketChangeResetPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_TICKET_CHANGE_RESET_POPUP_STATE;

    void Start() override;

private:
    void OnConfirm();
};

}  // namespace gh
