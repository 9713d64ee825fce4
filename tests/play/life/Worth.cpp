#include "Worth.h"

#include <set>

#include "app/Game.h"
#include "data/schema/GhRSC.h"

namespace gh::LifeWorth {

using StandIn::OwnedEquipment;
using StandIn::OwnedHero;

const Unit& RowOf(const OwnedHero& hero) {
    return Game::RSC().unit->dic.At(hero.rsc_id);
}

const Equipment& RowOf(const OwnedEquipment& piece) {
    return Game::RSC().equipment->dic.At(piece.rsc_id);
}

bool CanFight(const OwnedHero& hero) {
    using enum Unit::PurposeType;
    const auto purpose = RowOf(hero).Purpose();
    return purpose == HERO_NORMAL || purpose == HERO_LEGEND || purpose == HERO_GOD;
}

int32_t Worth(const OwnedHero& hero) {
    return CanFight(hero) ? 100 * hero.quality + hero.level + 4 * hero.powerup : 0;
}

int32_t Worth(const OwnedEquipment& piece) {
    return 10 * RowOf(piece).equipment_quality + 5 * RowOf(piece).equipment_rarity + piece.powerup;
}

std::vector<const OwnedHero*> Team(const StandIn::PlayerRecord& me) {
    std::vector<const OwnedHero*> team;
    std::set<int32_t> kinds;
    for (const OwnedHero* hero : BestFirst(me.heroes)) {
        if (std::ssize(team) < kPartySize && CanFight(*hero) && kinds.insert(hero->rsc_id).second) team.push_back(hero);
    }
    return team;
}

}  // namespace gh::LifeWorth
