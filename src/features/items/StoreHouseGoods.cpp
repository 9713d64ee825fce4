/*
 * Decides by goods type how the storehouse treats an item. Find looks the type up in one table,
 * which gives the summon limit, the inventory that fills up and a maker for the picture.
 * RepeatCount joins that limit with what Owned and LimitedId tell about the item. The Inventory
 * part checks for free slots and offers the way into the hero hall. A new type needs a row in Find
 * and, if it has a text, a case in DetailOf.
 */
#include "features/items/StoreHouseGoods.h"

#include <algorithm>
#include <iterator>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/growth/QFAdvancesSoulBoxInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/SlotExpandType.h"
#include "features/items/StoreHouseItem.h"
#include "features/jewels/JewelManager.h"
#include "features/runes/RuneManager.h"
#include "lobby/FollowUps.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Limit = SummonLimit::Action;

// Sets nothing but rsc_id and does not enter the thing in TicketDB, so it serves for display and
// is not a ticket the player owns. The base type in the result lets all kinds share the one
// signature of make.
template <class Thing>
std::shared_ptr<QFElementSO> MakeThing(int32_t rscId) {
    const auto thing = std::make_shared<Thing>();
    thing->rsc_id = rscId;
    return thing;
}

}  // namespace

const StoreHouseGoods::Inventory StoreHouseGoods::kHeroes{SlotExpandType::UnitSlot, UnitManager::IsSlotFullByCount,
                                                          "Common_NoSlot"};
const StoreHouseGoods::Inventory StoreHouseGoods::kEquipment{
    SlotExpandType::EquipmentSlot, EquipmentManager::IsSlotFullByCount, "Common_GuideIsFullEquipmentInventory"};
const StoreHouseGoods::Inventory StoreHouseGoods::kJewels{SlotExpandType::JewelSlot, JewelManager::IsSlotFullByCount,
                                                          "Common_GuideIsFullJewelInventory"};
const StoreHouseGoods::Inventory StoreHouseGoods::kRunes{SlotExpandType::RuneSlot, RuneManager::IsSlotFullByCount,
                                                         "Common_GuideIsFullRuneInventory"};

// Does not check for room itself; call it once isFullBy has said that the things do not fit.
void StoreHouseGoods::Inventory::AskForRoom() const {
    FollowUps::OfferHeroHall(kind, questionKey);
}

// Hands over its own way into the hall: it first pops the storehouse state and then opens the hall
// for the inventory it is given.
void StoreHouseGoods::Inventory::AskForRoomAndLeave() const {
    FollowUps::OfferHeroHall(kind, questionKey, [](SlotExpandType full) {
        Game::PopSubGameState(Game::STORE_HOUSE_POPUP_STATE, true);
        FollowUps::OpenHeroHall(full);
    });
}

// A false answer has already put the question to the player, so call this once per attempt and
// simply stop on false.
bool StoreHouseGoods::Inventory::HasRoomFor(QFGoodsType::Type goods, int32_t count, void (*openHall)(SlotExpandType)) {
    // Only goods that arrive as finished heroes or gear are matched here. A ticket yields null and
    // passes, whatever the count.
    const Inventory* inventory = goods == UNIT_APPOINT || goods == UNIT_APPOINT_FIXED             ? &kHeroes
                                 : goods == EQUIPMENT_APPOINT || goods == EQUIPMENT_APPOINT_FIXED ? &kEquipment
                                 : goods == JEWEL_APPOINT || goods == JEWEL_APPOINT_FIXED         ? &kJewels
                                                                                                  : nullptr;
    if (!inventory || !inventory->isFullBy(count)) return true;
    FollowUps::OfferHeroHall(inventory->kind, inventory->questionKey, openHall);
    return false;
}

// The table is built at the first call and lives until the program ends, so callers may keep the
// pointer. A type without a row gives null.
const StoreHouseGoods* StoreHouseGoods::Find(QFGoodsType::Type type) {
    // Scroll fragments share the limit and the maker of the scroll itself. QFUnitTicketInstance
    // looks its id up in ticket_unit, so make needs the scroll's id there, not the fragment's.
    // Hero fragments have no maker; test make before calling it.
    static const StoreHouseGoods kinds[] = {
        {RUNE_TICKET, Limit::RUNE_TICKET, &kRunes, MakeThing<QFRuneTicketInstance>},
        {UNIT_TICKET, Limit::SUMMON_TICKET_UNIT, &kHeroes, MakeThing<QFUnitTicketInstance>},
        {EQUIPMENT_TICKET, Limit::SUMMON_TICKET_EQUIPMENT, &kEquipment, MakeThing<QFEquipmentTicketInstance>},
        {JEWEL_TICKET, Limit::SUMMON_TICKET_JEWEL, &kJewels, MakeThing<QFJewelTicketInstance>},
        {ADVANCES_SOUL_TICKET, Limit::SUMMON_TICKET_UNIT_ADVANCES_SOUL, nullptr,
         MakeThing<QFAdvancesSoulTicketInstance>},
        {ADVANCES_SOUL_BOX, {}, nullptr, MakeThing<QFAdvancesSoulBoxInstance>},
        {UNIT_TICKET_FRAGMENT, Limit::SUMMON_TICKET_UNIT, &kHeroes, MakeThing<QFUnitTicketInstance>},
        {UNIT_FRAGMENT, {}, &kHeroes},
    };
    const auto* found = std::ranges::find(kinds, type, &StoreHouseGoods::type);
    return found == std::end(kinds) ? nullptr : found;
}

int32_t StoreHouseGoods::Owned(const StoreHouseItem& item) {
    // An owned amount of 0 is an answer too; tickets are counted only where there is no amount at
    // all.
    const auto amount = QFGoodsTypeInstance::OwnedAmount(item.TYPE, item.RSC_ID);
    return amount ? *amount : QFTicketManager::GetTicketCount(item.TYPE, item.RSC_ID);
}

int32_t StoreHouseGoods::LimitedId(const StoreHouseItem& item) {
    // For scroll fragments, img_id serves as the scroll's static id.
    return item.UNIT_TICKET_FRAGMENT_RSC ? item.UNIT_TICKET_FRAGMENT_RSC->img_id : item.RSC_ID;
}

// The smallest of three bounds wins. With 25 fragments owned, 10 needed for one, a maximum of 10
// and 5 left under the limit, the answer is 2. Goods that Find does not know give 0.
int32_t StoreHouseGoods::RepeatCount(const StoreHouseItem& item) {
    const StoreHouseGoods* goods = Find(item.TYPE);
    if (!goods) return 0;
    // Rows for tickets are gathered with QUANTITY 0. Raising it to 1 avoids a division by zero and
    // lets each ticket count as one.
    const int32_t possible = Owned(item) / std::max(item.QUANTITY, 1);
    return std::min(
        {possible, Game::RSC().general->summon_repeat_max_count, SummonLimit::Left(goods->limit, LimitedId(item))});
}

// Looks the item up by its own RSC_ID, so scroll fragments show the text of the fragment row, not
// the scroll's. The text is empty if the row is missing or the type has no case, as with hero
// fragments.
std::string StoreHouseGoods::DetailOf(const StoreHouseItem& item) {
    const auto detail = [&item](auto table) {
        const auto* row = FindGoodsRow(table, item.RSC_ID);
        return row ? row->detail : "";
    };
    switch (item.TYPE) {
        case RUNE_TICKET: return detail(&GhRSC::ticket_rune);
        case UNIT_TICKET: return detail(&GhRSC::ticket_unit);
        case EQUIPMENT_TICKET: return detail(&GhRSC::ticket_equipment);
        case JEWEL_TICKET: return detail(&GhRSC::ticket_jewel);
        case UNIT_TICKET_FRAGMENT: return detail(&GhRSC::unit_ticket_fragment);
        case ADVANCES_SOUL_TICKET: return detail(&GhRSC::ticket_advances_soul);
        default: return {};
    }
}

}  // namespace gh
