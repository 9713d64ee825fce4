#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct CardToRestore {
    int64_t m_cardId = 0;
};

// Gives a card whose time has run out its work time back, for card cores or for a repair kit. Each can be used only so
// often on one card.
class CardRestorePopupState : public PopupWith<CardToRestore> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_RESTORE_POPUP_STATE;
    enum class RESTORE_TYPE { CARD_CORE = 0, KIT = 1 };

    static void OnOpen(int64_t cardId);

    void Start() override;

private:
    void Restore(RESTORE_TYPE type);
};

}  // namespace gh
