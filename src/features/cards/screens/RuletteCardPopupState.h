#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct MadeCard {
    int32_t m_ticketRscId = 0;  // By which it was drawn.
    int64_t m_cardId = 0;
    int32_t m_makerIndex = 0;
};

// Three wheels draw what a new card has become: its rarity, its hero and its skill. A touch shortens that.
class RuletteCardPopupState : public PopupWith<MadeCard> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RULETTE_CARD_POPUP_STATE;

    RuletteCardPopupState();

    static void OnOpen(int32_t ticketRscId, int64_t cardId, int32_t makerIndex);  // Nothing for an unknown ticket.

    void Start() override;
    void End() override;
    void InputListener() override;
    void OnPressBackKey() override {}

private:
    Routine TellWhenToSkip();
    Routine ShowResult();

    bool isPressed = false, isSkip = false;
};

}  // namespace gh
