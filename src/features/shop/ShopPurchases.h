#pragma once

#include <cstdint>

#include "features/packages/PackageInstance.h"
#include "net/QFNetwork.h"

namespace gh {

struct Shop;

// What sends a purchase that the player has confirmed. What stands in the way was checked before, and what it brings is
// shown by the reply.
namespace ShopPurchases {

void OnBuyNormalItem(const Shop& offer);
// One that belongs to a package of the player; otherwise nothing is sent.
template <class Request>
QFNetResultPtr SendFromPackage(const Shop& offer) {
    const auto package = PackageInstance::GetPackageInstance(offer.id);
    if (!package) return nullptr;
    const auto item = package->GetItemInfo(offer.id);
    return QFNetwork::RequestPacket<Request>(package->id, item.id, item.index);
}
template <class Request>
void BuyFromPackage(const Shop& offer) {
    SendFromPackage<Request>(offer);
}

void OnBuyPetTicket(const Shop& offer);            // And offers the next one.
void OnBuyEventLegendPet(const Shop& offer);       // Of which there is no other.
void OnBuyCostumePointPackage(const Shop& offer);  // The player need not have its package yet.

// --- One more of what ClassUpUIPopupState::oneMore tells of

bool HasTicket(int32_t rscId);
void OnSummonTicketButton();
void OnSummonTicketFragmentButton();

}  // namespace ShopPurchases

}  // namespace gh
