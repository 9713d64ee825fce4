// The card maker, and what he asks for. His screen runs step 3 when it opens, so the player may also go there alone.

#include "app/Game.h"
#include "features/cards/screens/CardMakeDetailPopupState.h"
#include "features/cards/screens/CardMakerPopupState.h"
#include "features/tutorials/Acts.h"

namespace gh::lessons {
namespace {

GameObject* FirstSlot() {
    return Game::Popup<CardMakerPopupState>().GetFirstItem();
}

void OpenFirstSlot() {
    CardMakeDetailPopupState::OnOpen(1);
}

const Lesson CardMakerProcess(
    {.type = Card, .kind = Non_Forced, .total = 10, .start = FromResult},
    {{1, Announce(TutorialOpenType::Card)},
     {2, CardMakerPopupState::OnOpen},
     {3, AwaitTop(CARD_MAKER_POPUP_STATE), Explain(TUTO_CARD_MAKER_1)},
     {4, PointAt(FirstSlot)},
     {5, OpenFirstSlot, Explain(TUTO_CARD_MAKER_2)},
     {6, ShowAt(InPopup(CARD_MAKER_DETAIL_POPUP_STATE, "Popup_CardMakeInfo/CardCondition/ConditionStat_1"),
                {Indicator::CardCondition})},
     {7, Explain(TUTO_CARD_MAKER_3)},
     {8, ShowAt(InPopup(CARD_MAKER_DETAIL_POPUP_STATE, "Popup_EquipmentList/EquipmentList/Background/ScrollList"),
                {Indicator::CardInven})},
     {9, Explain(TUTO_CARD_MAKER_4)},
     {10, Close(CARD_MAKER_DETAIL_POPUP_STATE), AwaitClear(Card), RunOn}});

}  // namespace
}  // namespace gh::lessons
