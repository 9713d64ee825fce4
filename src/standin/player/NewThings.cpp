/*
 * Makes new things for a player and puts them among the belongings. AddThing picks a maker by the
 * type of goods; the maker reads its table row, fills in a record and hands it to Keep, which
 * gives it an id and appends it. Tickets need no maker, and a pet or costume that the player
 * already has is not made anew. Makers that leave something to chance use Player::Roll, so the
 * number and order of their rolls affect what later rolls give.
 */
#include "standin/player/NewThings.h"

#include <algorithm>
#include <utility>

#include "data/GeneralData.h"
#include "data/schema/CardRows.h"
#include "data/schema/CostumeRows.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/RuneRows.h"
#include "standin/player/Player.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kPlainSocketShapes = 5;

// Overwrites the id, so makers need not set one. The answer is read from the stored thing, because
// the local one has been moved from. Its kind is that of the thing itself: a UNIT_APPOINT reward
// comes back as UNIT.
template <class T>
Goods Keep(Player& player, GoodsType kind, Belongings<T>& belongings, T thing) {
    thing.id = player.NewId();
    const T& kept = belongings.emplace_back(std::move(thing));
    return {kind, 1, kept.rsc_id, kept.id};
}

// Fixed rows have a set number of places for bonuses, and type 0 marks an empty one. The others
// close up in order: types 5, 0, 7 become 5, 7.
std::vector<Bonus> Used(std::vector<Bonus> bonuses) {
    std::erase_if(bonuses, [](const Bonus& bonus) { return bonus.type == 0; });
    return bonuses;
}

Goods NewHero(Player& player, int32_t rscId) {
    return Keep(player, UNIT, player.heroes, {.rsc_id = rscId, .quality = player.tables.unit->dic.At(rscId).quality});
}

Goods FixedHero(Player& player, int32_t fixedId) {
    const FixedUnitInfo& row = player.tables.fixed_unit_info->tDic.At(fixedId);
    OwnedHero hero{.rsc_id = row.unit_rsc_id,
                   .quality = row.quality,
                   .powerup = row.powerup_lv,
                   .breakouts = row.breakout,
                   .bless = row.bless,
                   .advanced = row.advanced_skill};
    // Has to follow the quality and the breakouts, because the first chooses the experience curve
    // and the second sets the highest level. Without the breakouts a high row.lv would be cut down
    // to the limit of a hero that has none.
    player.SetLevel(hero, row.lv);
    return Keep(player, UNIT, player.heroes, hero);
}

// The piece gets its base bonus and its sockets here, but no options.
Goods NewEquipment(Player& player, int32_t rscId) {
    const Equipment& row = player.tables.equipment->dic.At(rscId);
    OwnedEquipment piece{.rsc_id = rscId, .base = {row.base_type_, row.base_value}};
    // Both bounds are included: for 1 to 3 sockets, Roll(3) gives 0 to 2 and the piece gets 1 to
    // 3. With equal bounds, Roll(1) gives 0.
    piece.sockets.resize(row.jewel_socket_min + player.Roll(row.jewel_socket_max - row.jewel_socket_min + 1));
    // Roll counts from 0, so the 1 makes the shapes run from 1 to 5.
    for (JewelSocket& socket : piece.sockets) socket.shape = 1 + player.Roll(kPlainSocketShapes);
    return Keep(player, EQUIPMENT, player.equipment, piece);
}

Goods FixedEquipment(Player& player, int32_t fixedId) {
    const FixedEquipmentInfo& row = player.tables.fixed_equipment_info->tDic.At(fixedId);
    OwnedEquipment piece{
        .rsc_id = row.equipment_rsc_id,
        .powerup = row.powerup_lv,
        .base = {row.main_option_type, row.main_option_value},
        .options = Used({{row.sub_option_1, row.sub_option_1_value}, {row.sub_option_2, row.sub_option_2_value}}),
        .extra_options = Used({{row.extra_option_1, row.extra_option_1_value, row.extra_option_1_attribute},
                               {row.extra_option_2, row.extra_option_2_value, row.extra_option_2_attribute},
                               {row.extra_option_3, row.extra_option_3_value, row.extra_option_3_attribute}}),
        .transcend_options =
            Used({{row.copy_option_1, row.copy_option_1_value}, {row.copy_option_2, row.copy_option_2_value}}),
        .sockets = {{row.socket_1}, {row.socket_2}, {row.socket_3}, {row.socket_4}},
    };
    // The row always lists four shapes, but the count decides how many stay: with 2, the third and
    // fourth are dropped.
    piece.sockets.resize(row.socket_count);
    return Keep(player, EQUIPMENT, player.equipment, piece);
}

// A rainbow jewel is a prize: it helps another to grow to the highest level.
Goods NewJewel(Player& player, int32_t rscId) {
    const Jewel& row = player.tables.jewel->dic.At(rscId);
    const bool isRainbow = row.Color() == Jewel::JEWEL_COLOR::RAINBOW;
    return Keep(player, JEWEL, player.jewels,
                {.rsc_id = row.jewel_rsc_id, .level = isRainbow ? GeneralData::jewel_powerup_lv_max - 1 : 1});
}

Goods FixedJewel(Player& player, int32_t fixedId) {
    const FixedJewelInfo& row = player.tables.fixed_jewel_info->tDic.At(fixedId);
    return Keep(player, JEWEL, player.jewels,
                {.rsc_id = row.jewel_rsc_id, .level = row.powerup_lv, .legend_skill = row.legend_option});
}

Goods KeepRune(Player& player, OwnedRune rune) {
    // Needs the level, and must come before the rune is moved into the belongings. A fixed row may
    // thus name a level without giving the experience for it.
    player.CompleteExp(rune);
    return Keep(player, RUNE, player.runes, std::move(rune));
}

Goods NewRune(Player& player, int32_t rscId) {
    // A plain rune starts with the first blessing in the table. The table must not be empty, since
    // its first entry is read without a test.
    const int32_t firstBlessing = player.tables.rune_option->dic.begin()->key;
    return KeepRune(player, {.rsc_id = player.tables.rune->dic.At(rscId).rune_rsc_id, .blessing = {firstBlessing, 1}});
}

Goods FixedRune(Player& player, int32_t fixedId) {
    // A powerup_lv of 0 becomes level 1 below, so that CompleteExp looks up level 1.
    const FixedRuneInfo& row = player.tables.fixed_rune_info->tDic.At(fixedId);
    return KeepRune(player, {.rsc_id = row.rune_rsc_id,
                             .rarity = row.rarity,
                             .level = std::max(row.powerup_lv, 1),
                             .exp = row.experience,
                             .blessing = {row.blessing1_type, row.blessing1_capacity},
                             .curse = {row.curse1_type, row.curse1_capacity}});
}

// The row of a card is that of its hero, but its rarity comes from the skill.
Goods CardWith(Player& player, int32_t heroRscId, int32_t skill, std::vector<Bonus> options = {}) {
    return Keep(player, CARD, player.cards,
                {.rsc_id = player.tables.unit->dic.At(heroRscId).unit_rsc_id,
                 .rarity = player.tables.card_awakend_skill_info->tDic.At(skill).rarity,
                 .skill = skill,
                 .options = std::move(options)});
}

Goods NewCard(Player& player, int32_t heroRscId) {
    return CardWith(player, heroRscId, player.tables.card_awakend_skill_info->tDic.begin()->key);
}

// As many as the table allows for its rarity, or fewer, each of another kind.
std::vector<Bonus> DrawCardOptions(Player& player, int32_t rarity) {
    constexpr int32_t kFirstKind = 21, kKinds = 3;  // Attack, defence and hit points, in per cent.
    const CardRarityInfo& row = player.tables.card_rarity_info->tDic.At(rarity);
    // Looks from the top down, and one option is allowed even if both counts are 0.
    const int32_t most = row.option_count_3 > 0 ? 3 : row.option_count_2 > 0 ? 2 : 1;
    // Drawn before the number of options; the other order would give other cards from the same
    // chance.
    const int32_t first = player.Roll(kKinds);
    std::vector<Bonus> options(1 + player.Roll(most));
    // The kinds run in a ring from the one drawn, so three at most never repeat. With first 2 and
    // two options at rarity 3, the kinds are 23 and 21, each with the value 2 + 2 * 3 = 8.
    for (int32_t kind = first; Bonus & option : options) option = {kFirstKind + kind++ % kKinds, 2 + 2 * rarity};
    return options;
}

// The client keeps no card tickets, so one is drawn at once.
Goods DrawnCard(Player& player, int32_t ticketRscId) {
    const CardTicketInfo& row = player.tables.card_ticket_info->tDic.At(ticketRscId);
    // For an empty list Roll gives 0 and at(0) throws, so the row must name at least one hero and
    // one skill.
    const auto draw = [&](const std::vector<int32_t>& ids) { return ids.at(player.Roll(std::ssize(ids))); };
    const int32_t hero = draw(row.unit_rsc_ids), skill = draw(row.card_awakend_skills);
    return CardWith(player, hero, skill,
                    DrawCardOptions(player, player.tables.card_awakend_skill_info->tDic.At(skill).rarity));
}

Goods FixedCard(Player& player, int32_t fixedId) {
    const FixedCardInfo& row = player.tables.fixed_card_info->tDic.At(fixedId);
    return CardWith(player, row.unit_rsc_id, row.awakened_skill,
                    Used({{row.option1_type, row.option1_capacity},
                          {row.option2_type, row.option2_capacity},
                          {row.option3_type, row.option3_capacity}}));
}

// Nobody owns a kind of pet twice: whoever gets it again feeds the one that is there. Once it is fully grown it keeps
// spare copies instead.
void Feed(OwnedPet& pet, const std::vector<PetLevelUp>& levels, int32_t experience) {
    // Copies go in one by one, since each may raise the level and so change what the next one
    // counts towards. With levels that need 2 and 3, six copies for a fresh pet work like this:
    // two lift it to level 2, three fill that level, and the sixth is a spare.
    for (; experience > 0; --experience) {
        const int32_t needed = levels.at(pet.level - 1).pet_quantity;
        // On the last level exp is not set back to 0, so once full it stays full and further
        // copies end here.
        if (pet.exp >= needed) {
            ++pet.exceeds;
        } else if (++pet.exp == needed && pet.level < std::ssize(levels)) {
            ++pet.level;
            pet.exp = 0;
        }
    }
}

Goods PetAtLevel(Player& player, int32_t rscId, int32_t level) {
    const Pet& row = player.tables.pet_info->dic.At(rscId);
    const auto owned = std::ranges::find(player.pets, rscId, &OwnedPet::rsc_id);
    if (owned == player.pets.end()) return Keep(player, PET, player.pets, {.rsc_id = row.pet_rsc_id, .level = level});
    const std::vector<PetLevelUp>& levels = player.tables.pet_level_up->dic.At(row.rarity);
    // A pet above level 1 is worth itself and the copies that would have raised it. With needs of
    // 2 and 3, a pet of level 3 counts as 1 + 2 + 3 = 6 copies.
    int32_t copies = 1;
    for (int32_t below = 1; below < level; ++below) copies += levels.at(below - 1).pet_quantity;
    Feed(*owned, levels, copies);
    // The amount is 1 however many copies were fed, and the id is that of the pet already there.
    return {PET, 1, rscId, owned->id};
}

Goods NewPet(Player& player, int32_t rscId) {
    return PetAtLevel(player, rscId, 1);
}

Goods FixedPet(Player& player, int32_t fixedId) {
    const FixedPetInfo& row = player.tables.fixed_pet_info->tDic.At(fixedId);
    return PetAtLevel(player, row.pet_rsc_id, row.lv);
}

// Nobody owns a costume twice.
Goods NewCostume(Player& player, int32_t rscId) {
    const auto owned = std::ranges::find(player.costumes, rscId, &OwnedCostume::rsc_id);
    // Nothing changes, yet the answer reads like any gain and names the costume already there.
    if (owned != player.costumes.end()) return {COSTUME, 1, rscId, owned->id};
    return Keep(player, COSTUME, player.costumes, {.rsc_id = player.tables.costume_info->dic.At(rscId).costume_rsc_id});
}

struct Maker {
    GoodsType type;
    // What rscId means depends on the maker: the fixed makers take a key of their own fixed table,
    // NewCard takes a hero, and DrawnCard takes a row of card tickets.
    Goods (*make)(Player& player, int32_t rscId);
};

// clang-format off
constexpr Maker kMakers[] = {
    {UNIT, NewHero},           {UNIT_APPOINT, NewHero},           {UNIT_APPOINT_FIXED, FixedHero},
    {EQUIPMENT, NewEquipment}, {EQUIPMENT_APPOINT, NewEquipment}, {EQUIPMENT_APPOINT_FIXED, FixedEquipment},
    {JEWEL, NewJewel},         {JEWEL_APPOINT, NewJewel},         {JEWEL_APPOINT_FIXED, FixedJewel},
    {RUNE, NewRune},           {RUNE_APPOINT, NewRune},           {RUNE_FIXED, FixedRune},
    {PET, NewPet},             {PET_APPOINT, NewPet},             {PET_APPOINT_FIXED, FixedPet},
    {COSTUME, NewCostume},     {COSTUME_APPOINT, NewCostume},     {COSTUME_APPOINT_FIXED, NewCostume},
    {CARD, NewCard},           {CARD_APPOINT, NewCard},           {CARD_FIXED, FixedCard},
    {CARD_TICKET, DrawnCard},
};
// clang-format on

}  // namespace

// Both times start from the same player.now, so they lie exactly card_work_time apart. The card's
// rarity must be set before, as it chooses that time.
void StartWork(const Player& player, OwnedCard& card) {
    card.work_start = player.now;
    card.work_finish = player.now + player.tables.card_rarity_info->tDic.At(card.rarity).card_work_time;
}

// Currencies, fragments and boosters are no things, being neither tickets nor in kMakers.
bool IsThing(GoodsType type) {
    return IsTicket(type) || std::ranges::count(kMakers, type, &Maker::type) > 0;
}

Goods AddThing(Player& player, GoodsType type, int32_t rscId) {
    // Guards the search below, which would otherwise read past the end of kMakers for a type
    // without a maker.
    Require(IsThing(type));
    // The type is stored with the ticket because all kinds share one collection.
    if (IsTicket(type)) return Keep(player, type, player.tickets, {.type = type, .rsc_id = rscId});
    return std::ranges::find(kMakers, type, &Maker::type)->make(player, rscId);
}

}  // namespace gh::StandIn
