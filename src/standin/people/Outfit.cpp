#include "standin/people/Outfit.h"

#include <algorithm>
#include <iterator>
#include <ranges>
#include <vector>

#include "data/schema/ArtifactRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/RuneRows.h"
#include "standin/player/Draws.h"

namespace gh::StandIn {
namespace {

constexpr int kHeroes = 15, kPets = 3, kMostStars = 6, kHighestPetLevel = 5;

// Who stands in which party: the arena's defence, the guild's three defences with their sets, and those lent to mates.
// In the guild's battles nobody may stand twice.
struct Line {
    int32_t party, first, count;
};
constexpr Line kLines[] = {{8, 0, 5},  {14, 0, 3}, {15, 3, 4}, {16, 7, 5},
                           {17, 0, 3}, {18, 3, 4}, {19, 7, 5}, {22, 12, 3}};

// The positions of three, four and five heroes, from the front to the back.
const std::vector<int> kPositions[] = {{1, 4, 7}, {1, 3, 5, 7}, {1, 3, 4, 5, 7}};

int32_t StarsOf(const Player& player) {
    return std::min(1 + player.Level() / 10, kMostStars);
}

// --- What a hero wears

int64_t NewEquipment(Player& player, Equipment::EQUIPMENT_TYPE type) {
    const int32_t stars = StarsOf(player);
    const int64_t id = Draw(player, EQUIPMENT_APPOINT, player.tables.equipment->dic,
                            [=](const Equipment& row) { return row.Type() == type && row.equipment_quality == stars; });
    if (id == 0) return 0;
    OwnedEquipment& piece = player.equipment.At(id);
    piece.powerup = player.Roll(2 * stars + 1);
    AddOptions(player, piece);
    for (JewelSocket& socket : piece.sockets) {
        socket.jewel = Draw(player, JEWEL_APPOINT, player.tables.jewel->dic,
                            [&](const Jewel& row) { return row.shape_type == socket.shape && row.color_type != 0; });
        if (socket.jewel != 0) player.jewels.At(socket.jewel).level = 1 + player.Roll(stars);
    }
    return id;
}

void Dress(Player& player, OwnedHero& hero) {
    hero.weapon = NewEquipment(player, Equipment::EQUIPMENT_TYPE::WEAPON);
    hero.armor = NewEquipment(player, Equipment::EQUIPMENT_TYPE::ARMOR);
    hero.accessory = NewEquipment(player, Equipment::EQUIPMENT_TYPE::ACCESSORY);
    hero.rune1 = Draw(player, RUNE_APPOINT, player.tables.rune->dic, [](const Rune&) { return true; });
    hero.card = player.Grant({CARD_APPOINT, 1, hero.rsc_id});
    hero.costume = Draw(player, COSTUME_APPOINT, player.tables.costume_info->dic,
                        [&](const CostumeInfo& row) { return row.unit_rsc_id == hero.rsc_id; });
}

// --- The heroes

// No two are of one kind, and one myth is all that a party takes.
bool MayJoin(const Player& player, const Unit& row) {
    constexpr auto kMyth = Unit::PurposeType::HERO_GOD;
    return IsHero(row) && std::ranges::none_of(player.heroes, [&](const OwnedHero& hero) {
               const bool areMyths =
                   row.Purpose() == kMyth && player.tables.unit->dic.At(hero.rsc_id).Purpose() == kMyth;
               return hero.rsc_id == row.unit_rsc_id || areMyths;
           });
}

void Raise(Player& player, OwnedHero& hero) {
    hero.quality = std::max(hero.quality, StarsOf(player));
    hero.powerup = player.Roll(player.tables.general->unit_powerup_limit + 1);
    hero.breakouts = player.Roll(hero.quality == kMostStars ? player.Level() / 10 : 0);  // Nobody else can transcend.
    player.SetLevel(hero, player.Level() - player.Roll(10));
    Dress(player, hero);
}

// Defenders stand in front, supporters behind.
SavedParty LineUp(const Player& player, std::vector<OwnedHero> heroes) {
    std::ranges::stable_sort(
        heroes, {}, [&](const OwnedHero& hero) { return player.tables.unit->dic.At(hero.rsc_id).class_index; });
    SavedParty party{.pet = player.pets.front().id};
    const int* position = kPositions[heroes.size() - 3].data();
    for (const OwnedHero& hero : heroes) party.members[*position++] = hero.id;
    return party;
}

}  // namespace

void FitOut(Player& player, int32_t favouriteKind) {
    if (favouriteKind != 0) player.Grant({UNIT_APPOINT, 1, favouriteKind});
    const auto mayJoin = [&](const Unit& row) { return MayJoin(player, row); };
    for (auto i = std::ssize(player.heroes); i < kHeroes; ++i)
        Draw(player, UNIT_APPOINT, player.tables.unit->dic, mayJoin);
    for (OwnedHero& hero : player.heroes) Raise(player, hero);

    for (int i = 0; i < kPets; ++i) {
        const int64_t id = Draw(player, PET_APPOINT, player.tables.pet_info->dic, [&](const Pet& row) {
            return std::ranges::count(player.pets, row.pet_rsc_id, &OwnedPet::rsc_id) == 0;
        });
        player.pets.At(id).level = std::min(1 + player.Roll(StarsOf(player)), kHighestPetLevel);
        player.village_pets.push_back(id);
    }

    const std::vector<OwnedHero> heroes(player.heroes.begin(), player.heroes.end());
    player.representative = heroes.front().id;
    for (const OwnedHero& hero : heroes | std::views::take(player.tables.general->unit_boss_count))
        player.village_heroes.push_back(hero.id);
    for (const auto& [party, first, count] : kLines) {
        const auto begin = heroes.begin() + first;
        player.parties[party] = LineUp(player, {begin, begin + count});
    }
    for (const auto& [type, artifact] : player.tables.artifact->tDic)
        player.artifacts[static_cast<int32_t>(type)] = std::min(player.Level() / 10, artifact.GetLevelMax());
    player.TakeGains();
}

}  // namespace gh::StandIn
