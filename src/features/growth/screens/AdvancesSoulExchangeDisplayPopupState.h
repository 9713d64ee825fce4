#pragma once

#include "features/summons/screens/RevealPopupState.h"

namespace gh {

// Reveals souls: those of a ticket, of an exchange, or of soul boxes. Another ticket, or another exchange of the same
// souls, is offered at once.
class AdvancesSoulExchangeDisplayPopupState : public RevealPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ADVANCES_SOUL_EXCHNAGE_DISPLAY;

    AdvancesSoulExchangeDisplayPopupState();

    // Outside a use of tickets. The given souls are none after a purchase. Nothing for a soul that this client does not
    // know.
    static void OnOpen(int32_t soulRscId, int32_t amount, int32_t givenSoulRscId = 0);

    void Start() override;
    void OnPressBackKey() override;  // Ends the opening, too.

protected:
    void ShowGain() override;
    std::string_view ResultClip() const override { return "ExchangeDisplay_Result"; }
    std::function<void()> OneMore() override;
    int32_t OneMoreCost() const override;
};

}  // namespace gh
