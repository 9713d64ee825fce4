/*
 * Puts together the rows of the storehouse. Gather keeps only the fragments of the current list,
 * since it has no other source for them, and builds everything else anew, so repeated calls do not
 * pile up rows. The order is hero fragments, scroll fragments, tickets and boxes, legendary
 * recipes, and last the conditions for advancing.
 */
#include "features/items/StoreHouseInfoList.h"

#include <algorithm>
#include <iterator>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/TicketDB.h"
#include "features/shop/GameUIShop.h"
#include "lobby/FollowUps.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Items = std::vector<StoreHouseItem>;

// Gather carries fragments over from the old list, so without this the next player to log in could
// see those of the last one.
const AtLogout forgetStoreHouse([] { Game::storeHouseInfoList().itemList.clear(); });

// Those of the summon market, which come before all else.
Items FragmentsOf(const Items& items) {
    Items fragments;
    std::ranges::copy_if(items, std::back_inserter(fragments),
                         [](const StoreHouseItem& item) { return item.TYPE == UNIT_FRAGMENT; });
    // Sorts while only hero fragments are in the list. Scroll fragments are appended afterwards
    // and keep the order they had.
    std::ranges::stable_sort(fragments, FollowUps::IsFragmentBefore);
    std::ranges::copy_if(items, std::back_inserter(fragments),
                         [](const StoreHouseItem& item) { return item.TYPE == UNIT_TICKET_FRAGMENT; });
    return fragments;
}

// Tickets of one kind share a row.
Items TicketsAndBoxes() {
    Items items;
    const auto add = [&items](QFGoodsType::Type type, int32_t rscId, int32_t order) {
        const auto isSame = [&](const StoreHouseItem& item) { return item.TYPE == type && item.RSC_ID == rscId; };
        // The first entry for a type and id wins, along with its sort order: three equal tickets
        // make one row.
        if (std::ranges::none_of(items, isSame)) items.push_back({.TYPE = type, .RSC_ID = rscId, .sortOrder = order});
    };
    const auto addAll = [&add](const auto& tickets, QFGoodsType::Type type, int32_t order) {
        for (const auto& ticket : tickets) add(type, ticket.Value->rsc_id, order);
    };

    add(ADVANCES_FARMING, GameUI::advancesShopGoodsId, 0);
    if (UserStat::MyStat().GetStateResourceCount(ADVANCES_SOUL_BOX, UserStat::ADVANCES_SOUL_BOX) > 0)
        add(ADVANCES_SOUL_BOX, UserStat::ADVANCES_SOUL_BOX, 1);
    TicketDB& tickets = TicketDB::Instance();
    addAll(tickets.advancesSoulTicketInstanceDic, ADVANCES_SOUL_TICKET, 2);
    addAll(tickets.unitTicketInstanceDic, UNIT_TICKET, 3);
    addAll(tickets.equipmentTicketInstanceDic, EQUIPMENT_TICKET, 4);
    addAll(tickets.jewelTicketInstanceDic, JEWEL_TICKET, 5);
    addAll(tickets.runeTicketInstanceDic, RUNE_TICKET, 6);
    // Adds scrolls that have hero choices even if the player owns none. Owned ones are already
    // listed with order 3, so this must come after them or they would get 7.
    for (const auto& choice : tickets.unitTicketInfo) add(UNIT_TICKET, choice.Value.ticket_rsc_id, 7);
    // This sort is not stable, so rows that IsRowBefore treats as equal may come out in any order.
    std::ranges::sort(items, FollowUps::IsRowBefore);
    return items;
}

}  // namespace

void StoreHouseInfoList::Gather() {
    // Must read itemList before the end of the method replaces it.
    Items items = FragmentsOf(itemList);
    std::ranges::copy(TicketsAndBoxes(), std::back_inserter(items));
    // The row points at the recipe in the static data and does not own it. Its TYPE stays NONE, so
    // the next Gather drops it and adds it afresh.
    for (const auto& [_, recipe] : Game::RSC().equipment_create_legendary_info->dic)
        items.push_back({.Equip_Create_Legendary = &recipe});
    for (const int32_t condition : Game::advancesConditionDB().AdvancesConditionRscIds())
        items.push_back({.Advances_Condition_RscId = condition});
    itemList = std::move(items);
}

bool StoreHouseInfoList::IsMakableFragment(QFGoodsType::Type type, int32_t rscId) const {
    // Without this test a ticket row, whose QUANTITY is 0, could pass the comparison below with
    // nothing owned.
    if (type != UNIT_FRAGMENT && type != UNIT_TICKET_FRAGMENT) return false;
    // Fragments that are not in the list count as not makable, however many the player owns.
    return std::ranges::any_of(itemList, [&](const StoreHouseItem& item) {
        return item.TYPE == type && item.RSC_ID == rscId &&
               UserStat::MyStat().GetFragment(type, rscId) >= item.QUANTITY;
    });
}

}  // namespace gh
