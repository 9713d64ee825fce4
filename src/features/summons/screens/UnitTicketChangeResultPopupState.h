#pragma once

#include "features/summons/screens/ContinualGachaResultPopupState.h"
#include "ui/PopupState.h"

namespace gh {

// Lists the hero scrolls that one exchange has brought, and so ends their presentation.
class UnitTicketChangeResultPopupState : public PopupWith<SummonResults> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_TICKET_CHANGE_RESULT_POPUP_STATE;

    void Start() override;
    void OnPressBackKey() override { OnClose(); }

private:
    void OnClose();
};

}  // namespace gh
