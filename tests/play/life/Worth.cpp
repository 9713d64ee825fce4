/*
 * Ranks a player's belongings with plain numbers and picks the best team from them. BestFirst
 * sorts by the Worth overloads, and Team builds on it, so a changed weight here also changes who
 * fights, who is used as material and who is sold.
 */
#include "Worth.h"

#include <set>

#include "app/Game.h"
#include "data/schema/GhRSC.h"

namespace gh::LifeWorth {

using StandIn::OwnedEquipment;
using StandIn::OwnedHero;

namespace {
// Has to stay above what level and power-ups can add together, or a lower grade could overtake a
// higher one.
constexpr int32_t kStar = 100;
}

const Unit& RowOf(const OwnedHero& hero) {
    return Game::RSC().unit->dic.At(hero.rsc_id);
}

const Equipment& RowOf(const OwnedEquipment& piece) {
    return Game::RSC().equipment->dic.At(piece.rsc_id);
}

const Jewel& RowOf(const StandIn::OwnedJewel& jewel) {
    return Game::RSC().jewel->dic.At(jewel.rsc_id);
}

bool IsRainbow(const StandIn::OwnedJewel& jewel) {
    return RowOf(jewel).Color() == Jewel::JEWEL_COLOR::RAINBOW;
}

bool CanFight(const OwnedHero& hero) {
    using enum Unit::PurposeType;
    const auto purpose = RowOf(hero).Purpose();
    return purpose == HERO_NORMAL || purpose == HERO_LEGEND || purpose == HERO_GOD;
}

int32_t Worth(const OwnedHero& hero) {
    // Quality 4, level 20 and three power-ups give 400 + 20 + 12 = 432. Zero puts those who can't
    // fight behind all fighters.
    return CanFight(hero) ? kStar * hero.quality + hero.level + 4 * hero.powerup : 0;
}

int32_t Worth(const OwnedEquipment& piece) {
    return 10 * RowOf(piece).equipment_quality + 5 * RowOf(piece).equipment_rarity + piece.powerup;
}

int32_t Worth(const StandIn::OwnedJewel& jewel) {
    return jewel.level;
}

int32_t Worth(const StandIn::OwnedRune& rune) {
    return 3 * rune.rarity + rune.level;
}

int32_t Worth(const StandIn::OwnedCard& card) {
    return card.rarity;
}

// Returns pointers into me, at most kPartySize and fewer if there are not enough different
// fighters.
std::vector<const OwnedHero*> Team(const StandIn::PlayerRecord& me) {
    auto heroes = BestFirst(me.heroes);
    std::erase_if(heroes, [](const OwnedHero* hero) { return !CanFight(*hero); });
    const auto heals = [](const OwnedHero* hero) { return RowOf(*hero).CLASS() == Unit::ClassType::SUPPORTER; };
    // The list is already sorted, so the first healer found is the best one.
    const auto firstHealer = std::ranges::find_if(heroes, heals);
    const OwnedHero* healer = firstHealer == heroes.end() ? nullptr : *firstHealer;
    std::ranges::stable_sort(heroes, std::greater(), [&](const OwnedHero* hero) {
        // The best healer is sure of a place. Any other loses a whole grade for this choice: one
        // worth 430 competes as 330.
        return hero == healer ? INT32_MAX : Worth(*hero) - (heals(hero) ? kStar : 0);  // A second one is worth less.
    });
    std::vector<const OwnedHero*> team;
    std::set<int32_t> kinds;
    for (const OwnedHero* hero : heroes) {
        // The size is checked first, then insert refuses a second hero with the same rsc_id.
        if (std::ssize(team) < kPartySize && kinds.insert(hero->rsc_id).second) team.push_back(hero);
    }
    // Sorted again by true worth, since the healer was put first regardless of it.
    std::ranges::stable_sort(team, std::greater(), [](const OwnedHero* hero) { return Worth(*hero); });
    return team;
}

}  // namespace gh::LifeWorth
