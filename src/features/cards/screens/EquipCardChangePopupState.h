#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

struct CardChange {
    int64_t m_selectUnitId = 0;
    int64_t m_cardId = 0;        // The one that the hero wears, which will be destroyed.
    int64_t m_selectCardId = 0;  // The one that takes its place.
};

// Asks before a hero's card gives way to another.
class EquipCardChangePopupState : public PopupWith<CardChange> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIP_CARD_CHANGE_POPUP_STATE;

    static void OnOpen(int64_t unitId, int64_t wornCardId, int64_t newCardId);

    void Start() override;
    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
