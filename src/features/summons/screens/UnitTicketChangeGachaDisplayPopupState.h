#pragma once

#include "features/summons/screens/RevealPopupState.h"

namespace gh {

// Reveals a hero scroll of the scroll exchange.
class UnitTicketChangeGachaDisplayPopupState : public RevealPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_TICKET_CHNAGE_GACHA_DISPLAY_POPUP_STATE;

    UnitTicketChangeGachaDisplayPopupState();

    void Start() override;
    void OnPressBackKey() override;

protected:
    void ShowGain() override;
    std::string_view ResultClip() const override { return "ScrollExchange_Result"; }
    std::function<void()> OneMore() override;
    void OpenList(GainSequence& sequence) override;
};

}  // namespace gh
