#pragma once

#include <cstdint>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class QFGoodsTypeInstance;
class QFNetResult;
struct Shop;

// The steps that the replies to all purchases are made of.
namespace PurchaseReply {

using Gains = std::vector<QFGoodsTypeInstance>;

// Gives the player what has been bought. With isSummonMission its heroes count for the summon missions.
Gains ReadGains(JSONRef json, bool isSummonMission);
const Shop* OfferOf(JSONRef json);  // None when the reply does not tell it, or this client does not know it.

void FetchMail();
void FetchMailedBoosters(const Gains& gains);
// Shows the heroes, equipment and jewels one after another. Comes before the reply's purse, which has their summon
// points already.
void Present(const Gains& gains, const Shop* offer, int32_t pointsBefore);
void ReadEvents(JSONRef json, QFNetResult& netResult);  // What the purchase means for events and daily limits.
void MarkMissions();                                    // A summon may have finished one.

void RefreshShop(bool isDataUpdated);   // If it is open.
void ToastBought(const Shop& offer);    // By its name.
void ToastTickets(const Shop& summon);  // Where a summon sells tickets. Else its heroes and gear show themselves.
// In the hero hall, when a costume has been bought.
void RefreshCostumeTab();

}  // namespace PurchaseReply

}  // namespace gh
