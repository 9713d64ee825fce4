/*
 * Works out sale prices from percentages in the general table, except for runes, whose prices are
 * read from a table of their own. Each function depends only on its arguments and the tables
 * passed in. The computed prices are rounded down once, at the end, and then cast with saturation.
 */
#include "features/items/SellPrices.h"

#include <algorithm>
#include <cmath>

#include "core/SaturatingCast.h"
#include "data/rows/FirstRow.h"
#include "data/schema/EquipmentRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RuneRows.h"

namespace gh {

namespace {

// In percent: b is the base; a grows it by the grade, c by the power-up and d by the level.
struct HeroPrice {
    // These select columns and hold no values, so both sets can be constants while the numbers
    // come from the loaded table.
    int32_t GeneralProtocol::*a, GeneralProtocol::*b, GeneralProtocol::*c, GeneralProtocol::*d;
};

constexpr HeroPrice kHero{&GeneralProtocol::selling_price_unit_a, &GeneralProtocol::selling_price_unit_b,
                          &GeneralProtocol::selling_price_unit_c, &GeneralProtocol::selling_price_unit_d};
constexpr HeroPrice kMaterial{&GeneralProtocol::selling_price_unit_a_15, &GeneralProtocol::selling_price_unit_b_15,
                              &GeneralProtocol::selling_price_unit_c_15, &GeneralProtocol::selling_price_unit_d_15};

}  // namespace

// With a = 200, b = 1000, c = 110 and d = 105, a hero of quality 3, two power-ups and level 1
// brings 10 * 4 * 1.21 = 48.4, so 48.
int32_t SellPrices::OfHero(const GhRSC& tables, Unit::PurposeType purpose, int32_t quality, int32_t powerUps,
                           int32_t level) {
    const HeroPrice& price = purpose == Unit::PurposeType::STRENGTHEN_MONSTER ? kMaterial : kHero;
    const auto share = [&](int32_t GeneralProtocol::* percent) { return (*tables.general).*percent / 100.0; };
    // Both powers are 1 for a hero without power-ups at level 1; taking 1 off makes the growth 1
    // there.
    const double growth = std::pow(share(price.c), powerUps) + std::pow(share(price.d), level - 1.0) - 1;
    // Percentages below 100 can push the growth under zero, hence the floor of 0.
    return std::max(SaturatingCast(std::floor(share(price.b) * std::pow(share(price.a), quality - 1.0) * growth)), 0);
}

// With a = 10000, b = 50, c = 150 and d = 150, a piece of quality 3, rarity 2 and one power-up has
// the base 100 * 2.25 * 1.5 = 337.5 and sells for 506.
int32_t SellPrices::OfEquipment(const GhRSC& tables, const Equipment& row, int32_t powerUps, int32_t transcendences) {
    const auto& general = *tables.general;
    const double byGrade = std::pow(general.selling_price_equipment_c / 100.0, row.equipment_quality - 1);
    const double byRarity = general.selling_price_equipment_b / 100.0 * (row.equipment_rarity - 1) + 1;
    const double base = general.selling_price_equipment_a / 100.0 * byGrade * byRarity;
    // From the first transcendence on, power-ups no longer count and the growth is linear: e = 200
    // and three transcendences give 6.
    const double growth = transcendences >= 1 ? general.selling_price_equipment_e / 100.0 * transcendences
                                              : std::pow(general.selling_price_equipment_d / 100.0, powerUps);
    return SaturatingCast(std::floor(base + base * (growth - 1)));
}

// Level 1 gives b / 100 exactly, since the power is then 1.
int32_t SellPrices::OfJewel(const GhRSC& tables, int32_t level) {
    const auto& general = *tables.general;
    const double growth = std::pow(general.selling_price_jewel_a / 100.0, level - 1.0);
    return SaturatingCast(std::floor(growth * (general.selling_price_jewel_b / 100.0)));
}

int32_t SellPrices::OfRune(const GhRSC& tables, int32_t quality, int32_t level) {
    const RuneSellCost* cost = FirstRow(tables.rune_sell_cost->list, [=](const RuneSellCost& row) {
        return row.rarity == quality && row.powerup_lv == level;
    });
    // A pair of quality and level without a row sells for 0.
    return cost ? cost->asset_cost : 0;
}

}  // namespace gh
