/*
 * Works on the player's record: growth, what is worn or held, the loss of things, chance, and the
 * closing of the record. Belongings point to one another by id, with 0 for an empty place, so
 * searches must pass over 0 and a discarded id must be wiped wherever it stands. Growth follows
 * the tables, and the methods for heroes set level and experience together so that they agree.
 */
#include "standin/player/Player.h"

#include <algorithm>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/PlayerRows.h"
#include "data/schema/RuneRows.h"
#include "standin/player/ArtifactEffects.h"

namespace gh::StandIn {
namespace {

// WearerOf and TakeOff both walk this list; a place missing here would go on naming things that
// are gone.
constexpr int64_t OwnedHero::* kWornPlaces[] = {&OwnedHero::weapon, &OwnedHero::armor,   &OwnedHero::accessory,
                                                &OwnedHero::card,   &OwnedHero::costume, &OwnedHero::rune1,
                                                &OwnedHero::rune2};

// The experience at which each level of the hero begins.
const std::vector<int32_t>& ExpCurve(const GhRSC& tables, const OwnedHero& hero) {
    return tables.unit_level->list.at(hero.quality - 1).total_experience;
}

}  // namespace

Player::Player(PlayerRecord record, const GhRSC& tables, int64_t now)
    : PlayerRecord(std::move(record)), tables(tables), now(now) {
    Regenerate();
}

// --- Growth

int32_t Player::Level() const {
    // With floors of 0, 100 and 250, an exp of 120 reaches two rows, which means level 2.
    const auto reached = [this](const UserLevel& row) { return row.exp_floor_this_level <= exp; };
    const auto levels = static_cast<int32_t>(std::ranges::count_if(tables.user_level->list, reached));
    return std::clamp(levels, 1, tables.general->user_max_lv);
}

int32_t Player::EnergyLimit() const {
    return tables.user_level->list.at(Level() - 1).max_stamina +
           ArtifactEffect(*this, Artifact::ArtifactType::EnergyInc);
}

int32_t Player::MaxLevel(const OwnedHero& hero) const {
    return tables.general->master_lv + hero.breakouts * tables.general->break_out_level_normal;
}

void Player::AddExp(OwnedHero& hero, int64_t gain) const {
    const auto& curve = ExpCurve(tables, hero);
    // The gain stops where the highest level begins, so no experience is saved up for a later
    // breakout.
    hero.exp = static_cast<int32_t>(std::clamp<int64_t>(hero.exp + gain, 0, curve.at(MaxLevel(hero) - 1)));
    // Finds the first level not yet begun; its index is the number of those that are. On a curve
    // of 0, 100, 250, an exp of 100 gives level 2.
    hero.level = static_cast<int32_t>(std::ranges::upper_bound(curve, hero.exp) - curve.begin());
}

void Player::SetLevel(OwnedHero& hero, int32_t level) const {
    hero.level = std::clamp(level, 1, MaxLevel(hero));
    hero.exp = ExpCurve(tables, hero).at(hero.level - 1);
}

void Player::CompleteExp(OwnedRune& rune) const {
    rune.exp = std::max(rune.exp, tables.rune_powerup_level->dic.At(rune.level).total_experience);
}

// --- Things

const OwnedHero* Player::WearerOf(int64_t id) const {
    for (const OwnedHero& hero : heroes) {
        for (const auto place : kWornPlaces) {
            if (id != 0 && hero.*place == id) return &hero;
        }
    }
    return nullptr;
}

const OwnedEquipment* Player::HolderOf(int64_t jewelId) const {
    for (const OwnedEquipment& piece : equipment) {
        if (jewelId != 0 && std::ranges::count(piece.sockets, jewelId, &JewelSocket::jewel) > 0) return &piece;
    }
    return nullptr;
}

void Player::TakeOff(int64_t id) {
    for (OwnedHero& hero : heroes) {
        for (const auto place : kWornPlaces) {
            if (hero.*place == id) hero.*place = 0;
        }
    }
    for (OwnedEquipment& piece : equipment) {
        for (JewelSocket& socket : piece.sockets) {
            if (socket.jewel == id) socket.jewel = 0;
        }
    }
}

void Player::Discard(int64_t id) {
    TakeOff(id);
    for (auto& [partyId, party] : parties) {
        // Parties keep their places: without 8, the members 7, 8, 9 become 7, 0, 9. The village
        // lists get shorter instead.
        std::ranges::replace(party.members, id, 0);
        if (party.pet == id) party.pet = 0;
    }
    std::erase(village_heroes, id);
    std::erase(village_pets, id);
    if (representative == id) representative = 0;

    const auto removeFrom = [id](auto&... kinds) {
        // The + visits every list and adds up what was removed.
        return (kinds.remove_if([id](const auto& thing) { return thing.id == id; }) + ...);
    };
    Require(removeFrom(heroes, equipment, jewels, runes, cards, pets, costumes, tickets) > 0,
            Code::FAILURE_NOT_EXIST_ITEM);
}

// --- Chance

int32_t Player::Roll(int32_t below) {
    // Moves on even where just one answer is possible. The next line scales it to 0 up to below -
    // 1: halfway through its range, with below 5, it gives 2. A below of 0 or less gives 0.
    chance = chance * 1664525u + 1013904223u;
    return static_cast<int32_t>(uint64_t{chance} * static_cast<uint32_t>(std::max(below, 0)) >> 32);
}

// --- The record

void Player::StartOver(PlayerRecord record) {
    // These belong to the old record; if they stayed open, Finish would write them into the new
    // one.
    openFeatures_.clear();
    gains_.clear();
    PlayerRecord::operator=(std::move(record));
}

PlayerRecord Player::Finish() && {
    // Open features must be written back before the record is moved out, or their changes would be
    // lost.
    for (const auto& [name, open] : openFeatures_)
        features[std::string(name)] = SharedTree(open.write(open.record.get()));
    return std::move(*this);
}

}  // namespace gh::StandIn
