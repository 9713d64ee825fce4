#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/cards/screens/CardExtractionPopupState.h"
#include "features/cards/screens/CardExtractionResultPopupState.h"
#include "features/cards/screens/CardMakeDetailPopupState.h"
#include "features/cards/screens/CardMakerNoticePopupState.h"
#include "features/cards/screens/CardMakerPopupState.h"
#include "features/cards/screens/CardRestorePopupState.h"
#include "features/cards/screens/EquipCardChangePopupState.h"
#include "features/cards/screens/RuletteCardPopupState.h"
#include "features/cards/screens/RuletteCardResultPopupState.h"

namespace gh {
namespace {
namespace cards {

const SampleOpening maker(Game::CARD_MAKER_POPUP_STATE, CardMakerPopupState::OnOpen);

const SampleOpening slot(Game::CARD_MAKER_DETAIL_POPUP_STATE, [] { CardMakeDetailPopupState::OnOpen(1); });

const SampleOpening sealedCards(Game::CARD_MAKER_NOTICE_POPUP_STATE, [] {
    CardMakerNoticePopupState::OnOpen(
        {.m_type = CardMakerQuestion::NOTICE_TYPE::CARD_MAKE_INSTANT_EQUIP_ITEM, .m_confirmCallback = [](int32_t) {}});
});

const SampleOpening wheels(Game::RULETTE_CARD_POPUP_STATE, [] { RuletteCardPopupState::OnOpen(3, 4010, 2); });

const SampleOpening newCard(Game::RULETTE_CARD_RESULT_POPUP_STATE, [] { RuletteCardResultPopupState::OnOpen(4008); });

const SampleOpening replacement(Game::EQUIP_CARD_CHANGE_POPUP_STATE,
                                [] { EquipCardChangePopupState::OnOpen(112, 4002, 4010); });

const SampleOpening extraction(Game::CARD_EXTRACTION_POPUP_STATE, [] {
    CardExtractionPopupState::OnOpen({4001, 4003, 4007, 4008, 4009, 4010}, {},
                                     CardExtractionPopupState::EXTRACTION_TYPE::CARD_EXTRACTION_TAB);
});

const SampleOpening cores(Game::CARD_EXTRACTION_RESULT_POPUP_STATE,
                          [] { CardExtractionResultPopupState::OnOpen({12, 3, 18}); });

const SampleOpening repair(Game::CARD_RESTORE_POPUP_STATE, [] { CardRestorePopupState::OnOpen(4006); });

}  // namespace cards
}  // namespace
}  // namespace gh
