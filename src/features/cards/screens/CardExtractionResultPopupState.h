#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// Shows the card cores that an extraction has brought.
class CardExtractionResultPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_EXTRACTION_RESULT_POPUP_STATE;

    static void OnOpen(const std::vector<int32_t>& cardCores) {
        Pending("CardExtractionResultPopupState::OnOpen", cardCores);
    }
};

inline const PopupClass<CardExtractionResultPopupState> kCardExtractionResultPopupClass;

}  // namespace gh
