// Setting jewels into equipment, their slots, and what the workshop makes of them.

#include <algorithm>
#include <string>
#include <vector>

#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "standin/player/Draws.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

// Calls change(socket, jewel) for each pair of the request, and answers with what was asked.
void ChangeSockets(StandInExchange& exchange, auto change) {
    OwnedEquipment& piece = exchange.player.equipment.At(exchange.Id("equipment_id"));
    const JSONRef bySocket = exchange.reqdata["jewel_id_list"];
    int changed = 0;
    for (size_t index = 0; index < piece.sockets.size(); ++index) {
        // The request counts sockets from 1, so key "1" means index 0. Sockets that it does not
        // name are left alone.
        const JSONRef id = bySocket[std::to_string(index + 1)];
        if (!id) continue;
        change(piece.sockets[index], exchange.player.jewels.At(id.Int64()));
        ++changed;
    }
    // Every key must have met a socket. For a piece with two sockets, the keys "1" and "3" give
    // one change but a count of two, and the request is refused. So is an empty list.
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
        // A socket with a shape takes only that shape. A rainbow one takes each shape but rainbow
        // itself, which has been ruled out just before.
        Require(socket.shape == shape || socket.shape == kRainbow, Code::FAILURE_SOCKET_WRONG_SHAPE);
        socket = {shape, jewel.id};
    });
});

const StandInReply unmountJewels("QFReqJewelUNMount", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    ChangeSockets(exchange, [&](JewelSocket& socket, const OwnedJewel& jewel) {
        Require(socket.jewel == jewel.id, Code::FAILURE_SOCKET_ALREADY_UNMOUNT_STATE);
        // Only the jewel goes. The shape stays, so a socket that was once rainbow keeps what its
        // first jewel made of it.
        socket.jewel = 0;
        // The list starts with level 1 at index 0. Each jewel is paid for by its own level.
        PayForUnmounting(player, {GOLD, player.tables.jewel_cost->list.at(jewel.level - 1).unmount_cost});
    });
    // Checked once, when all the jewels are out, and not for each of them.
    RequireRoom(player, player.jewels, player.slots.jewels, Code::FAILURE_JEWEL_SLOT_ALREADY_FULL);
    exchange.AnswerGoods();
});

// Every expansion has the same price.
const StandInReply expandJewelSlots("QFReqJewelSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    // The cost is passed twice because ExpandSlots takes two price figures, which differ for hero
    // slots.
    ExpandSlots(
        exchange, exchange.player.slots.jewels, "cur_jewel_total_slot",
        {general.jewel_slot_limit_initial, general.jewel_slot_limit_max, general.jewel_slot_limit_expand_quantity,
         general.jewel_slot_expand_cost, general.jewel_slot_expand_cost, kBadRequest});
});

// --- The workshop

constexpr int64_t kMaterials = 3;

const Jewel& RowOf(const Player& player, const OwnedJewel& jewel) {
    return player.tables.jewel->dic.At(jewel.rsc_id);
}

// Three loose jewels that the work accepts are gone afterwards. Answers their ids.
std::vector<int64_t> UseUpJewels(Player& player, JSONRef ids, const OwnedJewel& target, auto accepts) {
    // Exactly three, no more and no fewer, for every work that uses this function.
    Require(ids.Count() == kMaterials, Code::FAILURE_JEWEL_POWERUP_WRONG_JEWEL_COUNT);
    std::vector<int64_t> used;
    for (const JSONRef id : ids) {
        const OwnedJewel& material = player.jewels.At(id.Int64());
        Require(!player.HolderOf(material.id), Code::FAILURE_JEWEL_ALREADY_MOUNT_STATE);
        // The target must not be used up for itself. What else counts is up to the caller: equal
        // level and shape for powering up, grown and plain jewels for mixing.
        Require(material.id != target.id && accepts(material));
        // The id is noted before the jewel is discarded, since material refers to the player's own
        // jewel and not to a copy.
        used.push_back(material.id);
        player.Discard(material.id);
    }
    return used;
}

// The steps follow each other, as a jewel that has grown may grow again or be used up.
const StandInReply powerUpJewels("QFReqJewelPowerup", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    JSONObject results = JSONObject::Array();
    for (const JSONRef step : exchange.reqdata["jewel_info_list"]) {
        OwnedJewel& target = player.jewels.At(step["jewel_id_base"].Int64());
        Require(target.level < GeneralData::jewel_powerup_lv_max, Code::FAILURE_JEWEL_ALREADY_MAX_LEVEL);
        // Rainbow jewels serve as material only. They fit a target of any shape, but still have to
        // be of its level.
        Require(RowOf(player, target).Color() != Jewel::JEWEL_COLOR::RAINBOW, Code::FAILURE_JEWEL_RAINBOW_BASE);
        const int32_t shape = RowOf(player, target).shape_type;
        const auto used = UseUpJewels(player, step["jewel_id_material"], target, [&](const OwnedJewel& material) {
            const Jewel& row = RowOf(player, material);
            // A target of level 3 needs three jewels of level 3, each of the target's shape or
            // rainbow.
            return material.level == target.level &&
                   (row.shape_type == shape || row.Color() == Jewel::JEWEL_COLOR::RAINBOW);
        });
        // The price goes by the level before the rise, so this must come ahead of the increment:
        // from level 3 to 4, the entry at index 2 is paid.
        player.Spend({GOLD, player.tables.jewel_cost->list.at(target.level - 1).powerup_cost});
        ++target.level;
        results.Add(JSONObject::Object({{"jewel_id_base", target.id},
                                        {"jewel_id_material", used},
                                        {"jewel_powerup_level", target.level},
                                        {"jewel_powerup_skill", target.legend_skill}}));
    }
    // A request without any step is refused.
    Require(results.Count() > 0);
    exchange.Answer("jewel_powerup_info", std::move(results)).AnswerGoods();
});

// The target is a reference, so the works change the player's own jewel through it, even where
// they hold the Mix as const.
struct Mix {
    OwnedJewel& target;
    std::vector<int64_t> used;
};

// Both works take a jewel of the highest level, and plain ones of that level.
Mix TakeForMixing(StandInExchange& exchange) {
    Player& player = exchange.player;
    const JSONRef work = exchange.reqdata["jewel_info"];
    OwnedJewel& target = player.jewels.At(work["jewel_id_base"].Int64());
    const auto isGrown = [&player](const OwnedJewel& jewel) {
        return jewel.level >= GeneralData::jewel_powerup_lv_max &&
               RowOf(player, jewel).Color() != Jewel::JEWEL_COLOR::RAINBOW;
    };
    Require(isGrown(target), Code::FAILURE_JEWEL_COMBINATION_NOT_SATISFIED_LEVEL);
    // Materials must carry neither a legend skill nor an option. The target may have both, and the
    // work then replaces the one that it draws.
    const auto isPlain = [&](const OwnedJewel& material) {
        return isGrown(material) && material.legend_skill == 0 && material.option.type == 0;
    };
    return {target, UseUpJewels(player, work["jewel_id_material"], target, isPlain)};
}

const StandInReply combineJewels("QFReqJewelCombination", [](StandInExchange& exchange) {
    constexpr int32_t kTypes[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 21, 22, 23}, kLowest = 3, kSpan = 8;
    Player& player = exchange.player;
    const auto [target, used] = TakeForMixing(exchange);
    player.Spend({CRYSTAL, exchange.tables.general->jewel_mix_cost});
    target.option.type = kTypes[player.Roll(std::size(kTypes))];
    // The capacity lies between 3 and 10, as the roll adds 0 to 7. Type and capacity are both
    // drawn anew, whatever the jewel had before.
    target.option.capacity = kLowest + player.Roll(kSpan);
    exchange
        .Answer("jewel_combination_info",
                JSONObject::Object({{"jewel_id_base", target.id},
                                    {"jewel_id_material", used},
                                    {"jewel_combination_option_type_current", target.option.type},
                                    {"jewel_combination_option_capacity_current", target.option.capacity}}))
        .AnswerGoods();
});

// Each failure adds to the chance, until a success.
const StandInReply alchemy("QFReqJewelAlchemy", [](StandInExchange& exchange) {
    constexpr int32_t kChance = 30, kBonus = 10;
    Player& player = exchange.player;
    const auto [target, used] = TakeForMixing(exchange);
    player.Spend({DIAMOND, exchange.tables.general->jewel_alchemy_cost});
    // The bonus belongs to the player and not to the jewel, so failures with one jewel help the
    // next one.
    int32_t& bonus = player.alchemy_bonus_rate;
    // The chance starts at 30 in 100 and grows by 10 with each failure. After seven failures in a
    // row the bonus is 70 and the chance 100, so the eighth try succeeds.
    const bool success = player.Roll(100) < kChance + bonus;
    bonus = success ? 0 : std::min(bonus + kBonus, 100);
    if (success) {
        // Leaves out the skill that the jewel has now, so a success brings a different one. After
        // a failure the old skill stays, though the materials and the diamonds are gone.
        const auto isAnother = [old = target.legend_skill](const auto& row) { return row.legend_effect_id != old; };
        target.legend_skill = DrawRow(player, player.tables.legend_effect->tDic, isAnother);
    }
    exchange.Answer("jewel_alchemy_success", success)
        .Answer("jewel_alchemy_bonus_rate", bonus)
        .Answer("jewel_alchemy_info", JSONObject::Object({{"jewel_id_base", target.id},
                                                          {"jewel_id_material", used},
                                                          {"jewel_alchemy_skill_current", target.legend_skill}}))
        .AnswerGoods();
});

}  // namespace
}  // namespace gh::StandIn
