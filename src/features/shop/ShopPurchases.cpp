/*
 * Sends the requests for confirmed purchases and does what their replies leave to the client. Pet
 * eggs go through SendFromPackage and open a popup on success. Tickets and fragments take their
 * ids from ClassUpUIPopupState::oneMore, which must be filled in before their buttons are used.
 */
#include "features/shop/ShopPurchases.h"

#include <vector>

#include "app/Game.h"
#include "data/schema/HeroRows.h"
#include "data/schema/ShopRows.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/requests/QFReqTicketChange.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/packages/requests/PackagePurchases.h"
#include "features/pets/screens/PetEggBuyConfirmPopupState.h"
#include "features/shop/requests/QFReqShopGoodsBuy.h"
#include "features/summons/requests/QFReqMarketSummonMarketBuy.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {
namespace {

void SendForEgg(const Shop& offer, bool isNoMoreBuy) {
    // Null when the player has no package for the offer; nothing was sent then, and there is no
    // request to hang the callback on.
    const auto request = ShopPurchases::SendFromPackage<QFReqShopPackagePetBuy>(offer);
    if (!request) return;
    // The offer is captured by reference and must outlive the request.
    request->delSuccessCallback = [&offer, isNoMoreBuy](QFNetResult& result) {
        if (result.isSucces) PetEggBuyConfirmPopupState::OpenPopup(offer, isNoMoreBuy);
    };
}

// The fragments that have been used up are told by no block of the reply.
void SpendFragments() {
    // A reference, so that the new count also reaches the state kept by ClassUpUIPopupState.
    OneMoreSummon& used = ClassUpUIPopupState::oneMore;
    const UnitTicketFragment* row = FindGoodsRow(&GhRSC::unit_ticket_fragment, used.ticketFragmentID);
    if (!row) return;
    constexpr auto kType = QFGoodsType::Type::UNIT_TICKET_FRAGMENT;
    // Takes the price of one summon off the count held so far: 30 fragments at a quantity of 10
    // leave 20. Both places get the same number.
    used.ticketCount = UserStat::MyStat().GetFragment(kType, used.ticketFragmentID) - row->quantity;
    UserStat::MyStat().SetFragment(kType, used.ticketFragmentID, used.ticketCount);
}

}  // namespace

void ShopPurchases::OnBuyNormalItem(const Shop& offer) {
    QFNetwork::RequestPacket<QFReqShopGoodsBuy>(offer.id);
}

void ShopPurchases::OnBuyPetTicket(const Shop& offer) {
    SendForEgg(offer, /*isNoMoreBuy=*/false);
}

void ShopPurchases::OnBuyEventLegendPet(const Shop& offer) {
    SendForEgg(offer, /*isNoMoreBuy=*/true);
}

void ShopPurchases::OnBuyCostumePointPackage(const Shop& offer) {
    // The ids come from the static package item, not from a package of the player. Without such an
    // item nothing is sent.
    if (const PackageItem* item = PackageInstance::GetPackageItemRSC(offer.id))
        QFNetwork::RequestPacket<QFReqShopPackageEventBuy>(item->id, offer.id, item->index);
}

bool ShopPurchases::HasTicket(int32_t rscId) {
    return QFTicketManager::GetUnitTicketByRSCID(rscId) != nullptr;
}

void ShopPurchases::OnSummonTicketButton() {
    const auto ticket = QFTicketManager::GetUnitTicketByRSCID(ClassUpUIPopupState::oneMore.ticketId);
    if (!ticket) return;
    // The request takes a list of the tickets' own ids, not their rscId, so the ticket is looked
    // up first.
    QFNetwork::RequestPacket<QFReqTicketChange>(std::vector{ticket->id})->delSuccessCallback = [](QFNetResult& result) {
        if (result.isSucces) Game::Popup<StoreHousePopupState>().Refresh();
    };
}

void ShopPurchases::OnSummonTicketFragmentButton() {
    QFNetwork::RequestPacket<QFReqMarketSummonMarketBuy>(ClassUpUIPopupState::oneMore.itemID, 1)->delSuccessCallback =
        [](QFNetResult& result) {
            // Fragments are taken off after success only. oneMore is read when the reply arrives,
            // so it must still describe the same summon.
            if (result.isSucces) SpendFragments();
        };
}

}  // namespace gh
