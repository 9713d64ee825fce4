#pragma once

#include <cstdint>

#include "data/schema/QFGoodsType.h"
#include "ui/PopupState.h"

namespace gh {

class CheatStepper;

// Sends tickets of any kind into the player's mailbox.
class CheatTicketPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_TICKET_POPUP_STATE;

    enum class TICKET_TYPE : int32_t { UNIT = 1, EQUIPMENT, JEWEL, RUNE, CARD };

    void Start() override;

    QFGoodsType::Type GetGoodsType() const;  // Of the chosen kind.

private:
    CheatStepper& Count() const;
    void SelectType(TICKET_TYPE type);
    void OnMake() const;

    int32_t m_ticetRscId = 0;  // The chosen ticket, also at the next opening if the list has it; 0 for none.
};

}  // namespace gh
