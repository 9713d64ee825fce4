#include "standin/player/Draws.h"

#include <algorithm>

#include "data/GeneralData.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "data/schema/HeroRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/RuneRows.h"

namespace gh::StandIn {
namespace {

constexpr int32_t kFirstOption = 21, kOptionKinds = 3;  // Attack, defence and hit points, in per cent.
constexpr int32_t kPlainShapes = 5;

int32_t Between(Player& player, int32_t least, int32_t most) {
    Require(least <= most);
    return least + player.Roll(most - least + 1);
}

Bonus NewOption(Player& player, const OwnedEquipment& piece) {
    const int32_t grade = player.tables.equipment->dic.At(piece.rsc_id).equipment_quality;
    return {kFirstOption + player.Roll(kOptionKinds), 2 * grade};
}

}  // namespace

int64_t DrawHero(Player& player, int32_t fewestStars, int32_t mostStars) {
    constexpr int32_t kFewerWithAnotherStar = 4;
    int32_t stars = fewestStars;
    while (stars < mostStars && player.Roll(kFewerWithAnotherStar) == 0) ++stars;
    return Draw(player, UNIT_APPOINT, player.tables.unit->dic,
                [=](const Unit& row) { return IsHero(row) && row.quality == stars; });
}

// All grades are equally likely, however many pieces each has.
int64_t DrawEquipment(Player& player, int32_t fewestStars, int32_t mostStars) {
    const int32_t stars = Between(player, fewestStars, mostStars);
    // What has a set form under its own id is a gift, such as the anniversary's.
    const auto& gifts = player.tables.fixed_equipment_info->tDic;
    const int64_t id = Draw(player, EQUIPMENT_APPOINT, player.tables.equipment->dic, [&](const Equipment& row) {
        return row.equipment_quality == stars && !gifts.ContainsKey(row.equipment_rsc_id);
    });
    AddOptions(player, player.equipment.At(id));
    return id;
}

// A rainbow jewel only helps others to grow, which those of the highest level can't.
int64_t DrawJewel(Player& player, int32_t lowestLevel, int32_t highestLevel) {
    constexpr int32_t kGrown = GeneralData::jewel_powerup_lv_max;
    const auto isRainbow = [](const Jewel& row) { return row.Color() == Jewel::JEWEL_COLOR::RAINBOW; };
    const int64_t id = Draw(player, JEWEL_APPOINT, player.tables.jewel->dic, [&](const Jewel& row) {
        return row.color_type != 0 && (lowestLevel < kGrown || !isRainbow(row));  // An empty socket has no colour.
    });
    OwnedJewel& jewel = player.jewels.At(id);
    const bool canBeGrown = !isRainbow(player.tables.jewel->dic.At(jewel.rsc_id));
    jewel.level = Between(player, lowestLevel, canBeGrown ? highestLevel : std::min(highestLevel, kGrown - 1));
    return id;
}

int64_t DrawRune(Player& player, int32_t lowestRarity, int32_t highestRarity) {
    constexpr int32_t kFirstCurse = 70000;
    const int64_t id = Draw(player, RUNE_APPOINT, player.tables.rune->dic, [](const Rune&) { return true; });
    OwnedRune& rune = player.runes.At(id);
    rune.rarity = Between(player, lowestRarity, highestRarity);
    rune.blessing.type = DrawRow(player, player.tables.rune_option->dic,
                                 [](const RuneOption& option) { return option.option_id < kFirstCurse; });
    return id;
}

void AddSummonPoints(Player& player, const OwnedHero& hero) {
    const int32_t purpose = player.tables.unit->dic.At(hero.rsc_id).purpose, bless = hero.bless > 0 ? 1 : 0;
    int32_t points = 0;
    for (const auto& row : player.tables.unit_maze_point->list) {  // Like the client, by the last row that fits.
        if (row.unit_quality == hero.quality && row.purpose == purpose && row.bless == bless)
            points = row.gacha_hero_point;
    }
    player.purse[std::string(Currency::Of(GACHA_POINT_ADVANCES)->key)] += points;
}

void AddOption(Player& player, OwnedEquipment& piece) {
    piece.options.push_back(NewOption(player, piece));
}

void AddOptions(Player& player, OwnedEquipment& piece) {
    constexpr int kMythologyOptions = 3;
    const Equipment& row = player.tables.equipment->dic.At(piece.rsc_id);
    for (int32_t i = row.option_count_min; i > 0; --i) AddOption(player, piece);
    for (int i = 0; row.attribute != 0 && i < kMythologyOptions; ++i)
        piece.extra_options.emplace_back(NewOption(player, piece)).attribute = row.attribute;
}

void AddSocket(Player& player, OwnedEquipment& piece) {
    piece.sockets.push_back({1 + player.Roll(kPlainShapes)});
}

bool IsHero(const Unit& row) {
    using enum Unit::PurposeType;
    return row.Purpose() == HERO_NORMAL || row.Purpose() == HERO_LEGEND || row.Purpose() == HERO_GOD;
}

}  // namespace gh::StandIn
