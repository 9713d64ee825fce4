#pragma once

#include "ui/PopupState.h"

namespace gh {

// Exchanges summon points for hero scrolls, and shows what is left in their pool.
class UnitTicketChangePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_TICKET_CHANGE_POPUP_STATE;

    void Start() override;
    void UpdateInfo();

private:
    static void OnResetButton();
};

}  // namespace gh
