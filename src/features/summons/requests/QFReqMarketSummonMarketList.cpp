/*
 * Rebuilds the storehouse's list of offers from a market reply. Each entry of unit_info_list that
 * has an id becomes a StoreHouseItem, LinkRows joins it to the static tables, and it is listed
 * only if that succeeds. On the way the price is written into the fragments' shared row.
 */
#include "features/summons/requests/QFReqMarketSummonMarketList.h"

#include "app/Game.h"
#include "features/items/StoreHouseInfoList.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

// The static rows of the fragments and of what they make. Answers false when this client does not know them. Every
// screen reads the price from the fragments' row.
bool LinkRows(StoreHouseItem& item) {
    GhRSC& tables = Game::RSC();
    if (item.TYPE == UNIT_FRAGMENT) {
        UnitFragment* fragment = tables.unit_fragment->dic.Find(item.RSC_ID);
        item.UNIT_FRAGMENT_RSC = fragment;
        item.UNIT_RSC = fragment ? tables.unit->dic.Find(fragment->img_id) : nullptr;
        // Written only when the hero's row is found too, so an offer that is dropped leaves the
        // price in the shared row as it was.
        if (item.UNIT_RSC) fragment->quantity = item.QUANTITY;
        return item.UNIT_RSC;
    }
    if (item.TYPE == UNIT_TICKET_FRAGMENT) {
        UnitTicketFragment* fragment = tables.unit_ticket_fragment->dic.Find(item.RSC_ID);
        item.UNIT_TICKET_FRAGMENT_RSC = fragment;
        item.UNIT_TICKET_RSC = fragment ? tables.ticket_unit->dic.Find(fragment->img_id) : nullptr;
        if (item.UNIT_TICKET_RSC) fragment->quantity = item.QUANTITY;
        return item.UNIT_TICKET_RSC;
    }
    // Other kinds of cost have no rows to link here, so their offers are listed as they come.
    return true;
}

}  // namespace

void QFReqMarketSummonMarketList::ReqMarketSummonMarketList(JSONRef json, QFNetResult&) {
    auto& offers = Game::storeHouseInfoList().itemList;
    // Emptied first, so that offers of an earlier reply do not pile up.
    offers.clear();
    for (const JSONRef offer : CommonPacket::Elements(json["unit_info_list"])) {
        if (!offer.HasField("id")) continue;
        StoreHouseItem item{.ID = offer["id"].Int32(),
                            .TYPE = offer["cost_type"].Enum<QFGoodsType::Type>(),
                            .RSC_ID = offer["cost_rsc_id"].Int32(),
                            .QUANTITY = offer["cost_quantity"].Int32()};
        if (LinkRows(item)) offers.push_back(item);
    }
}

}  // namespace gh
