#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class QFGoodsTypeInstance;
class QFNetResult;
struct Shop;

// The steps that the replies to all purchases are made of.
namespace PurchaseReply {

using Gains = std::vector<QFGoodsTypeInstance>;

// The IProtocol::kNeeds of a purchase: nothing can be stored without its id.
inline constexpr std::string_view kNeeds[] = {
    "goods_take_info.unit_list.unit_id",   "goods_take_info.equipment_list.equipment_id",
    "goods_take_info.jewel_list.jewel_id", "goods_take_info.rune_list.rune_id",
    "goods_take_info.card_list.card_id",   "goods_take_info.pet_list.pet_id"};

// Gives the player what has been bought. With isSummonMission its heroes count for the summon missions.
Gains ReadGains(JSONRef json, bool isSummonMission);
const Shop* OfferOf(JSONRef json);  // None when the reply does not tell it, or this client does not know it.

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
