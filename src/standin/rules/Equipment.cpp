// Wearing and locking equipment, and its slots.

#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PlayerRows.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

int64_t& PlaceOfType(OwnedHero& hero, int32_t type) {
    switch (static_cast<Equipment::EQUIPMENT_TYPE>(type)) {
        case Equipment::EQUIPMENT_TYPE::WEAPON: return hero.weapon;
        case Equipment::EQUIPMENT_TYPE::ARMOR: return hero.armor;
        case Equipment::EQUIPMENT_TYPE::ACCESSORY: return hero.accessory;
    }
    throw Refusal(Code::FAILURE_EQUIPMENT_UNMOUNT_UNDEFINED_TYPE);
}

std::vector<int64_t> JewelsIn(const OwnedEquipment* piece) {
    std::vector<int64_t> ids;
    if (!piece) return ids;
    for (const JewelSocket& socket : piece->sockets) {
        if (socket.jewel != 0) ids.push_back(socket.jewel);
    }
    return ids;
}

// The piece that is replaced is lost, with its jewels.
const StandInReply mountEquipment("QFReqEquipmentMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    const OwnedEquipment& piece = player.equipment.At(exchange.Id("equipment_id"));
    Require(!player.WearerOf(piece.id), Code::FAILURE_EQUIPMENT_ALREADY_MOUNT_STATE);

    const int32_t type = player.tables.equipment->dic.At(piece.rsc_id).equipment_type;
    int64_t& place = PlaceOfType(hero, type);
    const auto lostJewels = JewelsIn(player.equipment.Find(place));
    for (const int64_t id : lostJewels) player.Discard(id);
    const auto lost = Replace(player, player.equipment, place, piece.id, Code::FAILURE_EQUIPMENT_MISSING_LOCK);

    exchange.Answer("unit_id", hero.id).Answer("equipment_id", piece.id).Answer("equipment_type", type);
    exchange.Answer("delete_equipment_list", lost).Answer("delete_jewel_list", lostJewels);
});

const StandInReply unmountEquipment("QFReqEquipmentUNMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    OwnedHero& hero = player.heroes.At(exchange.Id("unit_id"));
    const int32_t type = exchange.reqdata["equipment_type"].Int32();
    const OwnedEquipment* piece = player.equipment.Find(PlaceOfType(hero, type));
    Require(piece, Code::FAILURE_EQUIPMENT_ALREADY_UNMOUNT_STATE);

    player.TakeOff(piece->id);
    RequireRoom(player, player.equipment, player.slots.equipment, Code::FAILURE_EQUIPMENT_SLOT_ALREADY_FULL);
    const Equipment& row = player.tables.equipment->dic.At(piece->rsc_id);
    if (const auto* undress = player.tables.equipment_undress_cost->GetUndressCost(row))
        PayForUnmounting(player, {GoodsType{undress->asset_type}, undress->cost});
    exchange.Answer("unit_id", hero.id).Answer("equipment_type", type).AnswerGoods();
});

const StandInReply lockEquipment("QFReqEquipmentMissLockSetting", [](StandInExchange& exchange) {
    SetLock(exchange, "equipment_id", exchange.player.equipment);
});

const StandInReply expandEquipmentSlots("QFReqEquipmentSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    ExpandSlots(exchange, exchange.player.slots.equipment, "cur_equipment_total_slot",
                {exchange.tables.init_account->init_item_slot, general.equipment_slot_limit_max,
                 general.equipment_slot_limit_expand_quantity, general.equipment_slot_balance_A,
                 general.equipment_slot_balance_B, Code::FAILURE_EQUIPMENT_SLOT_ALREADY_MAX_COUNT});
});

}  // namespace
}  // namespace gh::StandIn
