#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct SpecialTicketUnitReset;

struct ChosenForTicket {
    int32_t ticket_rsc_id = 0, select_unit_rsc_id = 0;
};

// Asks whether a scroll of choice is to summon that hero, and tells what another choice costs.
class SummonUnitListConfirmPopup : public PopupWith<ChosenForTicket> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SUMMON_UNIT_LIST_CONFIRM_POPUP_STATE;
    static constexpr int32_t kMostChoices = 12;  // Until the hero has come.

    static void OnOpen(int32_t ticketRscId, int32_t heroRscId);

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    int32_t ChangeCount() const;
    const SpecialTicketUnitReset* Price() const;  // None beyond the last choice.
    void OnSelect();
};

}  // namespace gh
