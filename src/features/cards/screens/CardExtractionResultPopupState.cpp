/*
 * Adds up the cores that the extracted cards have brought and shows the total, once in a sentence
 * and once as a number.
 */
#include "features/cards/screens/CardExtractionResultPopupState.h"

#include <numeric>

#include "app/Game.h"
#include "core/SaturatingAdd.h"

namespace gh {
namespace {

const PopupClass<CardExtractionResultPopupState> registered("Card/Popup_CardExtractionResult");

}  // namespace

void CardExtractionResultPopupState::OnOpen(const std::vector<int32_t>& cardCores) {
    Game::Push<CardExtractionResultPopupState>({cardCores});
}

void CardExtractionResultPopupState::Start() {
    // SaturatingAdd keeps a huge sum from overflowing. Amounts of 3, 5 and 2 give 10, and an empty
    // list gives 0.
    const int32_t total = std::accumulate(given.m_goodsInfo.begin(), given.m_goodsInfo.end(), 0, SaturatingAdd);
    SetTextById("Popup/Text_Notice", "CardExtractionResultPopupState_Summary", total);
    SetText("Popup/Text_Number", Format("x{0:N0}", total));
}

}  // namespace gh
