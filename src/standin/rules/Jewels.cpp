// Setting jewels into equipment, and their slots.

#include <string>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

// Calls change(socket, jewel) for each pair of the request, and answers with what was asked.
void ChangeSockets(StandInExchange& exchange, auto change) {
    OwnedEquipment& piece = exchange.player.equipment.At(exchange.Id("equipment_id"));
    const JSONRef bySocket = exchange.reqdata["jewel_id_list"];
    int changed = 0;
    for (size_t index = 0; index < piece.sockets.size(); ++index) {
        const JSONRef id = bySocket[std::to_string(index + 1)];
        if (!id) continue;
        change(piece.sockets[index], exchange.player.jewels.At(id.Int64()));
        ++changed;
    }
    Require(changed > 0 && changed == bySocket.Count(), Code::FAILURE_SOCKET_NOT_EXIST);
    exchange.Answer("equipment_id", piece.id).Answer("jewel_id_list", *bySocket);
}

// A rainbow socket takes the shape of its first jewel for good.
const StandInReply mountJewels("QFReqJewelMount", [](StandInExchange& exchange) {
    ChangeSockets(exchange, [&player = exchange.player](JewelSocket& socket, const OwnedJewel& jewel) {
        constexpr auto kRainbow = static_cast<int32_t>(Jewel::JEWEL_SHAPE::RAINBOW);
        const int32_t shape = player.tables.jewel->dic.At(jewel.rsc_id).shape_type;
        Require(!player.HolderOf(jewel.id), Code::FAILURE_JEWEL_ALREADY_MOUNT_STATE);
        Require(socket.jewel == 0, Code::FAILURE_SOCKET_ALREADY_MOUNT_STATE);
        Require(shape != kRainbow, Code::FAILURE_JEWEL_RAINBOW_MOUNT);
        Require(socket.shape == shape || socket.shape == kRainbow, Code::FAILURE_SOCKET_WRONG_SHAPE);
        socket = {shape, jewel.id};
    });
});

const StandInReply unmountJewels("QFReqJewelUNMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    ChangeSockets(exchange, [&](JewelSocket& socket, const OwnedJewel& jewel) {
        Require(socket.jewel == jewel.id, Code::FAILURE_SOCKET_ALREADY_UNMOUNT_STATE);
        socket.jewel = 0;
        PayForUnmounting(player, {GOLD, player.tables.jewel_cost->list.at(jewel.level - 1).unmount_cost});
    });
    RequireRoom(player, player.jewels, player.slots.jewels, Code::FAILURE_JEWEL_SLOT_ALREADY_FULL);
    exchange.AnswerGoods();
});

// Every expansion has the same price.
const StandInReply expandJewelSlots("QFReqJewelSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    ExpandSlots(
        exchange, exchange.player.slots.jewels, "cur_jewel_total_slot",
        {general.jewel_slot_limit_initial, general.jewel_slot_limit_max, general.jewel_slot_limit_expand_quantity,
         general.jewel_slot_expand_cost, general.jewel_slot_expand_cost, kBadRequest});
});

}  // namespace
}  // namespace gh::StandIn
