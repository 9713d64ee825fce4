/*
 * Handles the server's reply to a purchase of hero slots. It first stores the new total and the
 * goods state in the player's data, then tells the open popups that show the slots to redraw, so
 * that they read the new numbers.
 */
#include "features/heroes/requests/QFReqUnitSlotExpand.h"

#include "app/Game.h"
#include "features/arena/screens/ArenaDefencePartyPanel.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "net/RequestKind.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {

namespace {

const RegisteredRequest<QFReqUnitSlotExpand> registered;

void ShowNewHeroSlots() {
    if (Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) {
        Game::Popup<HeroPubUIPopupState>().OnTop();
    } else if (Game::IsStackedSubGameState(ArenaUIPopupState::kId)) {
        AbstractTabPanel* tab = Game::Popup<ArenaUIPopupState>().CurrentTabPanel();
        // The cast yields null for a missing tab as well as for another page, so only the defence
        // party page is redrawn.
        if (dynamic_cast<ArenaDefencePartyPanel*>(tab)) tab->update();
    }
    // Not an else: this popup is told in addition to the hall or the arena.
    if (Game::IsStackedSubGameState(PartySelectUIPopupState::kId))
        Game::Popup<PartySelectUIPopupState>().OnUnitSlotExtend();
}

}  // namespace

void QFReqUnitSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    UserStat::MyStat().PaidSlotCount = json["cur_unit_total_slot"].Int32();
    CommonPacket::ReadGoodsState(json);
    ShowNewHeroSlots();
}

}  // namespace gh
