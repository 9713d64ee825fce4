/*
 * Asks the player to confirm an extraction, then sends the request and closes. OnOpen puts the
 * type into the request's static field, because the popup's own data holds only the ids, and the
 * reply reads it there to choose its result popup.
 */
#include "features/cards/screens/CardExtractionPopupState.h"

#include <memory>

#include "app/Game.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/requests/QFReqCardExtraction.h"
#include "features/equipment/screens/PieceRows.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const PopupClass<CardExtractionPopupState> registered("Card/Popup_CardExtraction");

}  // namespace

void CardExtractionPopupState::OnOpen(const std::vector<int64_t>& cardIds, const std::vector<int64_t>& unitIds,
                                      EXTRACTION_TYPE type) {
    QFReqCardExtraction::extractionType = type;
    Game::Push<CardExtractionPopupState>({cardIds, unitIds});
}

void CardExtractionPopupState::Start() {
    std::vector<std::shared_ptr<QFElementSO>> cards;
    for (const int64_t id : given.cardIds) {
        // Ids that yield no card are left out of the pieces shown, while the notice counts all the
        // given ids.
        if (const auto card = CardManager::GetCard(id, UserStat::MyStat().Userid)) cards.push_back(card);
    }
    PieceRows::ShowPieces(*this, "Popup/Card", cards);
    SetTextById("Popup/Text_Notice", "CardExtractionPopupState_Summary", given.cardIds.size());
    BindClick("Popup/Confirm_Button", [this] {
        // The request goes out before Close, since it reads the ids from this popup's own data.
        QFNetwork::RequestPacket<QFReqCardExtraction>(given.cardIds, given.unitIds);
        Close();
    });
}

}  // namespace gh
