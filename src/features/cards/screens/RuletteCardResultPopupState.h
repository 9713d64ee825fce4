#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct NewCard {
    int64_t m_cardId = 0;
};

// Presents a new card.
class RuletteCardResultPopupState : public PopupWith<NewCard> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RULETTE_CARD_RESULT_POPUP_STATE;

    RuletteCardResultPopupState();

    static void OnOpen(int64_t cardId);

    void Start() override;
    void End() override;
    void OnPressBackKey() override { OnConfirm(); }

private:
    void OnConfirm();
};

}  // namespace gh
