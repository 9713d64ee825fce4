#include "standin/rules/Gear.h"

#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"

namespace gh::StandIn {

void ExpandSlots(StandInExchange& exchange, int32_t& slots, std::string_view key, const SlotOffer& offer) {
    Require(slots < offer.most && offer.perExpansion > 0, offer.codeWhenMost);
    const int32_t bought = std::max(slots - offer.initial, 0);
    exchange.player.Spend(
        {CRYSTAL, GeneralData::ExpansionCost(bought, offer.perExpansion, offer.priceStep, offer.priceCap)});
    slots = std::min(slots + offer.perExpansion, offer.most);
    exchange.Answer(key, slots).AnswerGoods();
}

void RequireRoomFor(const Player& player, GoodsType brought) {
    const SlotTotals& slots = player.slots;
    switch (brought) {
        case UNIT:
        case UNIT_APPOINT:
        case UNIT_APPOINT_FIXED:
            return Require(std::ssize(player.heroes) <= slots.heroes, Code::FAILURE_UNIT_SLOT_ALREADY_FULL);
        case EQUIPMENT:
        case EQUIPMENT_APPOINT:
        case EQUIPMENT_APPOINT_FIXED:
            return RequireRoom(player, player.equipment, slots.equipment, Code::FAILURE_EQUIPMENT_SLOT_ALREADY_FULL);
        case JEWEL:
        case JEWEL_APPOINT:
        case JEWEL_APPOINT_FIXED:
            return RequireRoom(player, player.jewels, slots.jewels, Code::FAILURE_JEWEL_SLOT_ALREADY_FULL);
        case RUNE:
        case RUNE_APPOINT:
        case RUNE_FIXED: return RequireRoom(player, player.runes, slots.runes, Code::FAILURE_RUNE_SLOT_ALREADY_FULL);
        default: return;
    }
}

void PayReduced(Player& player, Goods price, Artifact::ArtifactType artifact) {
    price.amount -= ArtifactShare(player, artifact, price.amount);
    player.Spend(price);
}

void PayForUnmounting(Player& player, Goods price) {
    PayReduced(player, price, Artifact::ArtifactType::ItemUnmountCostReduce);
}

}  // namespace gh::StandIn
