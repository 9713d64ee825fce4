#pragma once

#include <algorithm>
#include <functional>
#include <vector>

#include "data/schema/EquipmentRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "standin/player/PlayerRecord.h"

// What a player who looks at the hall's lists thinks of their entries.
namespace gh::LifeWorth {

constexpr int kPartySize = 5;

const Unit& RowOf(const StandIn::OwnedHero& hero);
const Equipment& RowOf(const StandIn::OwnedEquipment& piece);
const Jewel& RowOf(const StandIn::OwnedJewel& jewel);
bool CanFight(const StandIn::OwnedHero& hero);
bool IsRainbow(const StandIn::OwnedJewel& jewel);  // It fits into no socket, and raises any other.

int32_t Worth(const StandIn::OwnedHero& hero);  // The grade counts more than the level.
int32_t Worth(const StandIn::OwnedEquipment& piece);
int32_t Worth(const StandIn::OwnedJewel& jewel);
int32_t Worth(const StandIn::OwnedRune& rune);
int32_t Worth(const StandIn::OwnedCard& card);

template <class T>
std::vector<const T*> BestFirst(const StandIn::Belongings<T>& things) {
    std::vector<const T*> sorted;
    for (const T& thing : things) sorted.push_back(&thing);
    std::ranges::stable_sort(sorted, std::greater(), [](const T* thing) { return Worth(*thing); });
    return sorted;
}

std::vector<const StandIn::OwnedHero*> Team(const StandIn::PlayerRecord& me);  // The best around a healer.

}  // namespace gh::LifeWorth
