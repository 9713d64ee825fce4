#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/text/JSONObject.h"
#include "standin/player/Belongings.h"
#include "standin/player/SharedTree.h"

namespace gh::StandIn {

struct SlotTotals {
    int32_t heroes = 0, equipment = 0, jewels = 0, runes = 0, cards = 0, friends = 0;

    bool operator==(const SlotTotals&) const = default;
    void Fields(auto&& f) {
        f("heroes", heroes), f("equipment", equipment), f("jewels", jewels), f("runes", runes), f("cards", cards);
        f("friends", friends);
    }
};

struct SavedParty {
    static constexpr int32_t kCount = 29, kPositions = 9;

    std::vector<int64_t> members = std::vector<int64_t>(kPositions);  // By position; 0 is nobody.
    int64_t pet = 0;
    int32_t friend_position = 0;  // From 1; 0 without a friend's hero.

    bool operator==(const SavedParty&) const = default;
    void Fields(auto&& f) { f("members", members), f("pet", pet), f("friend_position", friend_position); }
};

struct RunningBooster {
    int32_t tenths = 0;
    int64_t finish = 0;

    bool operator==(const RunningBooster&) const = default;
    void Fields(auto&& f) { f("tenths", tenths), f("finish", finish); }
};

// All that the stand-in server remembers of one player. The files in content/accounts/ have this form. Times are UTC.
struct PlayerRecord {
    int64_t user_id = 0;
    std::string nickname;
    int32_t exp = 0;
    int64_t created = 0, last_reset = 0;
    int32_t alchemy_bonus_rate = 0;
    bool reviewed = false;  // the game, in the store

    // --- Goods: change them with Player::Spend and Player::Grant

    std::map<std::string, int64_t, std::less<>> purse;          // By the keys of Currency.
    std::map<std::string, int64_t, std::less<>> growing_since;  // Of those that come back by themselves.
    std::vector<Goods> stocks;                                  // Fragments, souls and whatever else is counted.
    std::map<int32_t, RunningBooster> boosters;                 // By goods type.
    SlotTotals slots;

    Belongings<OwnedHero> heroes;
    Belongings<OwnedEquipment> equipment;
    Belongings<OwnedJewel> jewels;
    Belongings<OwnedRune> runes;
    Belongings<OwnedCard> cards;
    Belongings<OwnedPet> pets;
    Belongings<OwnedCostume> costumes;
    Belongings<OwnedTicket> tickets;
    std::map<int32_t, int32_t> artifacts;  // Their levels, by type.

    // --- Who stands where

    int64_t representative = 0;
    std::vector<int64_t> village_heroes, village_pets;
    std::map<int32_t, SavedParty> parties;  // By party id, from 1.

    // --- Progress

    std::vector<int32_t> cleared_tutorials, cleared_dungeons, rewarded_dungeons;
    std::map<int32_t, int32_t> stars;  // Of the cleared stages, by stage id.

    std::map<std::string, SharedTree, std::less<>> features;  // See Player::Of.
    int64_t next_id = 1'000'001;                              // Far above the rows' ids, so that nobody confuses them.
    uint32_t chance = 0;

    bool operator==(const PlayerRecord&) const = default;
    void Fields(auto&& f) {
        f("user_id", user_id), f("nickname", nickname), f("exp", exp), f("created", created);
        f("last_reset", last_reset), f("alchemy_bonus_rate", alchemy_bonus_rate), f("reviewed", reviewed);
        f("purse", purse), f("growing_since", growing_since), f("stocks", stocks), f("boosters", boosters);
        f("slots", slots), f("heroes", heroes), f("equipment", equipment), f("jewels", jewels), f("runes", runes);
        f("cards", cards), f("pets", pets), f("costumes", costumes), f("tickets", tickets), f("artifacts", artifacts);
        f("representative", representative), f("village_heroes", village_heroes), f("village_pets", village_pets);
        f("parties", parties), f("cleared_tutorials", cleared_tutorials), f("cleared_dungeons", cleared_dungeons);
        f("rewarded_dungeons", rewarded_dungeons), f("stars", stars);
        f("features", AsTrees(features)), f("next_id", next_id), f("chance", chance);
    }
};

}  // namespace gh::StandIn
