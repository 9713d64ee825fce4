#pragma once

#include <cstdint>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

struct ExtractedCores {
    std::vector<int32_t> m_goodsInfo;  // Of each card.
};

// Shows the card cores that an extraction has brought.
class CardExtractionResultPopupState : public PopupWith<ExtractedCores> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_EXTRACTION_RESULT_POPUP_STATE;

    static void OnOpen(const std::vector<int32_t>& cardCores);

    void Start() override;
    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
