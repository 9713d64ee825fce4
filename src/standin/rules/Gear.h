#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>
#include <vector>

#include "standin/StandInReply.h"
#include "standin/player/ArtifactEffects.h"

// What the rules of equipment, jewels, runes and cards share.
namespace gh::StandIn {

// How an inventory grows. Each expansion costs one step more in crystals than the one before, up to the cap.
struct SlotOffer {
    int32_t initial, most, perExpansion;
    int32_t priceStep, priceCap;
    int32_t codeWhenMost;
};

void ExpandSlots(StandInExchange& exchange, int32_t& slots, std::string_view key, const SlotOffer& offer);
void SetLock(StandInExchange& exchange, std::string_view idKey, auto& things) {
    auto& thing = things.At(exchange.Id(idKey));
    thing.locked = exchange.Flag("lock_state");
    exchange.Answer(idKey, thing.id).Answer("lock_state", thing.locked ? 1 : 0);
}

// After gear has come off: what lies loose must still fit into its slots.
void RequireRoom(const Player& player, const auto& things, int32_t slots, int32_t codeWhenFull) {
    const auto isLoose = [&](const auto& thing) { return !player.WearerOf(thing.id) && !player.HolderOf(thing.id); };
    Require(std::ranges::count_if(things, isLoose) <= slots, codeWhenFull);
}

// After heroes or gear have come, by the goods type that stands for them.
void RequireRoomFor(const Player& player, GoodsType brought);

// By one level of power-up, with what that brings.
void RaiseEquipment(Player& player, OwnedEquipment& piece);

// Less what the player's artifact takes off it.
void PayReduced(Player& player, Goods price, Artifact::ArtifactType artifact);
void PayForUnmounting(Player& player, Goods price);

// Puts a thing in a hero's place, which destroys what was there. Answers the id of that, if any.
std::vector<int64_t> Replace(Player& player, const auto& things, int64_t& place, int64_t id, int32_t codeWhenLocked) {
    std::vector<int64_t> destroyed;
    if (place != 0) {
        Require(!things.At(place).locked, codeWhenLocked);
        destroyed.push_back(place);
        player.Discard(place);
    }
    place = id;
    return destroyed;
}

}  // namespace gh::StandIn
