#pragma once

#include <cstdint>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

struct CardExtraction {
    std::vector<int64_t> cardIds, unitIds;  // The heroes are those who wear one of them.
};

// Asks before cards are turned into card cores.
class CardExtractionPopupState : public PopupWith<CardExtraction> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_EXTRACTION_POPUP_STATE;
    enum class EXTRACTION_TYPE { CARD_TAB = 0, CARD_EXTRACTION_TAB = 1 };  // Without a show, or with one.

    static void OnOpen(const std::vector<int64_t>& cardIds, const std::vector<int64_t>& unitIds, EXTRACTION_TYPE type);

    void Start() override;
    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
