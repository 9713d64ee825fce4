/*
 * Builds the goods instance that a JSON object describes, with the goods type deciding how the
 * object is read. Tickets need two members and share one template, while heroes, equipment and
 * jewels go through the CommonPacket readers. A hero is also linked to its worn pieces and its
 * costume, which are looked up at that moment, so they have to be known before the hero is read.
 */
#include <memory>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "engine/text/JSONObject.h"
#include "features/costumes/CostumeManager.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/replies/Gear.h"
#include "net/replies/Heroes.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// Ticket must derive from QFElementSO and have id and rsc_id. Its other fields keep their
// defaults.
template <class Ticket>
std::shared_ptr<QFElementSO> ReadTicket(JSONRef json) {
    auto ticket = std::make_shared<Ticket>();
    ticket->id = json["ticket_id"].Int64();
    ticket->rsc_id = json["ticket_rsc_id"].Int32();
    return ticket;
}

// The piece in one of a hero's slots, from anybody's store or else from the enemy's gear. It is not told its wearer.
std::shared_ptr<QFEquipmentInstance> WornPiece(JSONRef hero, const std::string& slot) {
    // A mount state of 0 means an empty slot, and the equipment id is then not read. The slot is
    // the start of the member names: "atk" reads atk_mount_state and atk_equipment_id.
    if (hero[slot + "_mount_state"].Int32() == 0) return nullptr;
    const int64_t id = hero[slot + "_equipment_id"].Int64();
    const auto owned = EquipmentManager::GetEquipment(id, kAnyOwner);
    return owned ? owned : Battle::equipmentInstanceDic[id];
}

// The values come first because the costume lookup at the end uses hero->rsc_id.
std::shared_ptr<QFElementSO> ReadHero(JSONRef json) {
    auto hero = std::make_shared<QFUnitInstance>();
    CommonPacket::ReadUnitValues(json, *hero);
    hero->equiped_weapon = WornPiece(json, "atk");
    hero->equiped_armor = WornPiece(json, "def");
    hero->equiped_accessory = WornPiece(json, "acc");
    hero->costume = Game::costumeManager().GetCostumeInstanceById(hero->rsc_id, json["costume_id"].Int64());
    return hero;
}

// The pointer starts empty and is handed over for the parser to fill. The jewels passed along are
// those of the local player's Userid.
std::shared_ptr<QFElementSO> ReadEquipment(JSONRef json) {
    std::shared_ptr<QFEquipmentInstance> equipment;
    CommonPacket::ParserSub__equipment(json, equipment, JewelManager::GetJewelDic(UserStat::MyStat().Userid));
    return equipment;
}

std::shared_ptr<QFElementSO> ReadJewel(JSONRef json) {
    std::shared_ptr<QFJewelInstance> jewel;
    CommonPacket::ParserSub__jewel(json, jewel);
    return jewel;
}

}  // namespace

// The JSON is not checked against the type, so the caller must pass the type that the object was
// sent for. Types with no instance to read, such as GOLD, give nullptr.
std::shared_ptr<QFElementSO> QFGoodsTypeInstance::CreateInstanceByJSON(QFGoodsType::Type type, JSONRef json) {
    using enum QFGoodsType::Type;
    switch (type) {
        case RUNE_TICKET: return ReadTicket<QFRuneTicketInstance>(json);
        case PET_TICKET: return ReadTicket<QFPetTicketInstance>(json);
        case UNIT_TICKET: return ReadTicket<QFUnitTicketInstance>(json);
        case EQUIPMENT_TICKET: return ReadTicket<QFEquipmentTicketInstance>(json);
        case JEWEL_TICKET: return ReadTicket<QFJewelTicketInstance>(json);
        case ADVANCES_SOUL_TICKET: return ReadTicket<QFAdvancesSoulTicketInstance>(json);
        case UNIT_APPOINT: return ReadHero(json);
        case EQUIPMENT_APPOINT: return ReadEquipment(json);
        case JEWEL_APPOINT: return ReadJewel(json);
        default: return nullptr;
    }
}

}  // namespace gh
