/*
 * Turns a dungeon's reward JSON into two lists for display, summed currencies and individual
 * things, and stores what the player keeps along the way. Take() replaces the lists of an earlier
 * reward and adds things in a fixed order: tickets, jewels, heroes, equipment, boosters. That
 * order decides which one TypeOfFirstThing() looks at. Jewels, heroes and equipment go to their
 * managers under the player's user id, and tickets of four kinds go to the ticket manager.
 */
#include "features/stages/DungeonClearGains.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/collection/CollectionManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/items/QFBoosterInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using Goods = QFGoodsType::Type;

constexpr std::pair<std::string_view, Goods> kRewardCurrencies[] = {
    {"crystal", Goods::CRYSTAL}, {"gold", Goods::GOLD}, {"action_point", Goods::ACTION_POINT}};

template <class Thing>
std::shared_ptr<Thing> ThingOf(Goods type, JSONRef entry) {
    // The cast gives null when the created instance is not a Thing.
    return std::dynamic_pointer_cast<Thing>(QFGoodsTypeInstance::CreateInstanceByJSON(type, entry));
}

// Tickets of other kinds are only shown.
std::shared_ptr<QFElementSO> TakeTicket(JSONRef entry) {
    const auto type = entry["ticket_type"].Enum<Goods>();
    const bool isStored = type == Goods::PET_TICKET || type == Goods::UNIT_TICKET || type == Goods::EQUIPMENT_TICKET ||
                          type == Goods::JEWEL_TICKET;
    return isStored ? QFTicketManager::AddTicketByJSON(type, entry) : ThingOf<QFElementSO>(type, entry);
}

template <class Kind>
bool IsA(const QFElementSO& thing) {
    return dynamic_cast<const Kind*>(&thing) != nullptr;
}

constexpr std::pair<bool (*)(const QFElementSO&), Goods> kThingTypes[] = {
    {IsA<QFUnitTicketInstance>, Goods::UNIT_TICKET},
    {IsA<QFJewelTicketInstance>, Goods::JEWEL_TICKET},
    {IsA<QFEquipmentTicketInstance>, Goods::EQUIPMENT_TICKET},
    {IsA<QFEquipmentInstance>, Goods::EQUIPMENT_APPOINT},
    {IsA<QFUnitInstance>, Goods::UNIT_APPOINT},
    {IsA<QFJewelInstance>, Goods::JEWEL_APPOINT},
};

}  // namespace

void DungeonClearGains::Take(JSONRef reward) {
    addRewardQty.clear();
    addRewardSO.clear();
    const int32_t provision = reward["provision_type"].Int32Or(-1);
    // Only 0 and 1 are taken as an answer. A missing value reads as -1 and, like any other number,
    // leaves the flag as it was.
    if (provision == 0 || provision == 1) isMailBoxReward = provision == 1;

    for (const auto& [key, type] : kRewardCurrencies) {
        int64_t amount = 0;
        // Several entries of one currency become a single sum: gold of 100 and 50 is listed once
        // as 150. The sum is 64 bits wide, so adding up 32-bit quantities does not overflow it.
        for (const JSONRef entry : CommonPacket::Elements(reward[key])) amount += entry["qty"].Int32();
        if (amount > 0) addRewardQty.push_back({type, amount});
    }

    const int64_t player = UserStat::MyStat().Userid;
    for (const JSONRef entry : CommonPacket::Elements(reward["ticket"])) {
        if (entry["ticket_type"].IsNull()) continue;
        // A ticket that could not be made is left out, so it puts no null into the list.
        if (auto ticket = TakeTicket(entry)) addRewardSO.push_back(std::move(ticket));
    }
    for (const JSONRef entry : CommonPacket::Elements(reward["jewel"])) {
        const auto jewel = ThingOf<QFJewelInstance>(Goods::JEWEL_APPOINT, entry);
        JewelManager::AddJewel(jewel, player);
        addRewardSO.push_back(jewel);
    }
    for (const JSONRef entry : CommonPacket::Elements(reward["unit"])) {
        const auto hero = ThingOf<QFUnitInstance>(Goods::UNIT_APPOINT, entry);
        UnitManager::AddUnit(hero, player);
        // A hero is entered in two places, among the player's units and in the collection.
        Game::collectionManager().AddUnit(hero, player, false);
        addRewardSO.push_back(hero);
    }
    // Runs once after the last hero has been added, also when the reward held none.
    CommonPacket::ReportUncollectedUnits();
    for (const JSONRef entry : CommonPacket::Elements(reward["equipment"])) {
        const auto piece = ThingOf<QFEquipmentInstance>(Goods::EQUIPMENT_APPOINT, entry);
        EquipmentManager::AddEquipment(piece, player);
        addRewardSO.push_back(piece);
    }
    for (const JSONRef entry : CommonPacket::Elements(reward["booster"])) {
        // Built by hand with nothing but its resource id, and handed to no manager here: a booster
        // only joins the list to be shown.
        const auto booster = std::make_shared<QFBoosterInstance>();
        booster->rsc_id = entry["boost_rsc_id"].Int32();
        addRewardSO.push_back(booster);
    }
}

QFGoodsType::Type DungeonClearGains::TypeOfFirstThing() const {
    // at() throws std::out_of_range on an empty list, so callers must first know that there is a
    // thing.
    const QFElementSO& thing = *addRewardSO.at(0);
    // The kinds are tried from the top of the table, and the first match gives the type.
    for (const auto& [matches, type] : kThingTypes) {
        if (matches(thing)) return type;
    }
    const auto* booster = dynamic_cast<const QFBoosterInstance*>(&thing);
    // A booster has no fixed type and takes it from its resource row. Without that row, or for a
    // thing of another kind, the answer is NONE.
    return booster && booster->RSC() ? static_cast<Goods>(booster->RSC()->boost_type) : Goods::NONE;
}

}  // namespace gh
