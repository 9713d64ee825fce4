#include "features/summons/OneMoreOffer.h"

#include "app/Game.h"
#include "data/schema/HeroRows.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFTicketManager.h"
#include "features/items/SlotExpandType.h"
#include "features/shop/screens/ShopPopupState.h"
#include "features/summons/GameUISummons.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "lobby/FollowUps.h"
#include "player/GoodsRows.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

void AskForRoom() {
    FollowUps::OfferHeroHall(SlotExpandType::UnitSlot, "Common_NoSlot",
                             [](SlotExpandType) { FollowUps::OpenHeroHallAfterSummon(); });
}

// A ticket that lets the player choose needs a choice.
std::string_view ReasonAgainst(const OneMoreOffer& offer) {
    if (offer.owned < offer.price)
        return offer.goods == UNIT_TICKET ? "Common_NeedScroll" : "Common_NeedScrollFragment";
    const TicketInfo* choice = offer.goods == UNIT_TICKET ? QFTicketManager::GetUnitTicketInfo(offer.rscId) : nullptr;
    if (choice && choice->ticket_select_rsc_id.empty()) return "Common_NeedTicketSelectUnits";
    return SummonLimit::IsReached(offer.limit, offer.limitedId) ? "Common_SummonLimited_ForVorad" : "";
}

}  // namespace

std::optional<OneMoreOffer> OneMoreOffer::OfShop(const Shop& good) {
    const bool byFriendship = good.Currency() == Shop::CurrencyType::FriendPoint;
    if (good.currency_amount <= 0 || (!byFriendship && good.Currency() != Shop::CurrencyType::Crystal))
        return std::nullopt;
    const auto currency = static_cast<QFGoodsType::Type>(good.currency_type);
    return OneMoreOffer{.goods = currency,
                        .price = static_cast<int32_t>(good.currency_amount),
                        .owned = QFGoodsTypeInstance::OwnedAmount(currency).value_or(0),
                        .limit = SummonLimit::Action::SUMMON_AT_STORE,
                        .limitedId = good.id,
                        .summon = [&good, button = byFriendship ? GameUI::FriendshipGachaButton
                                                                : GameUI::RareGachaButton] { button(&good); }};
}

std::optional<OneMoreOffer> OneMoreOffer::OfTicket() {
    const OneMoreSummon& used = ClassUpUIPopupState::oneMore;
    const UnitTicketFragment* fragments = FindGoodsRow(&GhRSC::unit_ticket_fragment, used.ticketFragmentID);
    OneMoreOffer offer{.goods = used.goodsType, .limit = SummonLimit::Action::SUMMON_TICKET_UNIT};
    if (used.goodsType == UNIT_TICKET) {
        offer.rscId = offer.limitedId = used.ticketId;
        offer.price = 1;
        offer.owned = used.ticketCount - 1;
    } else if (fragments) {
        offer.rscId = used.ticketFragmentID;
        offer.limitedId = fragments->img_id;  // The limit is that of the ticket which they make.
        offer.price = fragments->quantity;
        offer.owned = used.ticketCount;
    } else {
        return std::nullopt;
    }
    offer.reasonAgainst = ReasonAgainst(offer);
    offer.summon = [type = offer.goods, id = offer.rscId] {
        UnitManager::IsSlotFull() ? AskForRoom() : ShopPopupState::OpenPopup(type, id);
    };
    return offer;
}

}  // namespace gh
