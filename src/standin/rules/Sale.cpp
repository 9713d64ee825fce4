// Selling equipment, jewels and runes.

#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "features/items/SellPrices.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {
namespace {

// Refuses what is locked.
int32_t SalePriceOf(const Player& player, GoodsType type, int64_t id) {
    if (type == EQUIPMENT_APPOINT) {
        const OwnedEquipment& piece = player.equipment.At(id);
        Require(!piece.locked, Code::FAILURE_EQUIPMENT_MISSING_LOCK);
        const Equipment& row = player.tables.equipment->dic.At(piece.rsc_id);
        return SellPrices::OfEquipment(player.tables, row, piece.powerup, piece.transcends);
    }
    if (type == JEWEL_APPOINT) return SellPrices::OfJewel(player.tables, player.jewels.At(id).level);
    Require(type == RUNE_APPOINT, kBadRequest);
    const OwnedRune& rune = player.runes.At(id);
    Require(!rune.locked, kBadRequest);
    return SellPrices::OfRune(player.tables, rune.rarity, rune.level);
}

// The jewels in a piece go with it, and bring nothing.
void SellOne(Player& player, GoodsType type, int64_t id, JSONObject& sold) {
    const auto lose = [&](GoodsType lostType, int64_t lostId) {
        player.Discard(lostId);
        JSONObject entry;
        entry.AddField("goods_type", static_cast<int32_t>(lostType));
        entry.AddField("goods_id", lostId);
        sold.Add(std::move(entry));
    };
    player.Grant({GOLD, SalePriceOf(player, type, id)});
    Require(!player.WearerOf(id) && !player.HolderOf(id), kBadRequest);
    if (type == EQUIPMENT_APPOINT) {
        for (const JewelSocket& socket : std::vector(player.equipment.At(id).sockets)) {
            if (socket.jewel != 0) lose(JEWEL_APPOINT, socket.jewel);
        }
    }
    lose(type, id);
}

const StandInReply sellGear("QFReqGoodsSale", [](StandInExchange& exchange) {
    JSONObject sold = JSONObject::Array();
    for (const JSONRef entry : exchange.reqdata["sale_goods_list"])
        SellOne(exchange.player, static_cast<GoodsType>(entry["goods_type"].Int32()), entry["goods_id"].Int64(), sold);
    exchange.Answer("sale_goods_list", std::move(sold)).AnswerGoods();
});

}  // namespace
}  // namespace gh::StandIn
