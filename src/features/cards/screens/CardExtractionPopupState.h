#pragma once

#include "ui/UnbuiltPopupState.h"

namespace gh {

// Asks before cards are turned into card cores.
class CardExtractionPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_EXTRACTION_POPUP_STATE;
    enum class EXTRACTION_TYPE { CARD_TAB = 0, CARD_EXTRACTION_TAB = 1 };
};

inline const PopupClass<CardExtractionPopupState> kCardExtractionPopupClass;

}  // namespace gh
