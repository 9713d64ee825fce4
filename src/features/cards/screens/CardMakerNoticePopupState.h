#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "ui/PopupState.h"

namespace gh {

struct CardMakerQuestion {
    enum class NOTICE_TYPE {
        CARD_MAKE_INSTANT_NOT_EQUIP_ITEM,  // With a sealed card, in a slot that is empty,
        CARD_MAKE_INSTANT_EQUIP_ITEM,      // or in one that holds something already.
        CARD_MAKE_SELECT_ITEM,             // Putting equipment in, for gold.
        CARD_MAKE,
    };

    NOTICE_TYPE m_type{};
    std::string m_conditionText = {};
    int32_t gold = 0;
    std::function<void(int32_t cardInstantRscId)> m_confirmCallback;  // 0 unless a sealed card has been chosen.
};

// Asks before something happens in the card maker. There are two kinds of sealed cards, each with a button.
class CardMakerNoticePopupState : public PopupWith<CardMakerQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_MAKER_NOTICE_POPUP_STATE;

    static void OnOpen(CardMakerQuestion question);

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    void Confirm(int32_t cardInstantRscId);
};

}  // namespace gh
