/*
 * Reads single values from the rune tables, which map a rarity to a list of levels. The public
 * getters differ only in the table and the column that they pass to ValueOf.
 */
#include "data/schema/RuneRows.h"

#include "data/rows/FirstRow.h"

namespace gh {
namespace {

// One column of a table that is listed by rarity and level; 0 where it has no row.
template <class Row>
int32_t ValueOf(const RowMap<int32_t, std::vector<Row>>& table, int32_t Row::* column, int32_t rarity, int32_t level) {
    // The level is compared with powerup_level and not used as an index, so a list may start at
    // any level or have gaps. A result of 0 can mean a missing rarity, a missing level or a stored
    // 0.
    const std::vector<Row>* levels = table.Find(rarity);
    if (!levels) return 0;
    const Row* row = FirstRow(*levels, [&](const Row& candidate) { return candidate.powerup_level == level; });
    return row ? row->*column : 0;
}

}  // namespace

int32_t RunePowerUpMaterialProtocol::GetEexperience(int32_t rarity, int32_t powerup_level) const {
    return ValueOf(dic, &RunePowerUpMaterial::material_experience, rarity, powerup_level);
}

int32_t RunePowerUpMaterialProtocol::GetPowerUpCost(int32_t rarity, int32_t powerup_level) const {
    return ValueOf(dic, &RunePowerUpMaterial::powerup_cost, rarity, powerup_level);
}

int32_t RuneUpgradeRateProtocol::GetRate(int32_t rarity, int32_t powerup_level) const {
    return ValueOf(dic, &RuneUpgradeRate::upgrade_rate, rarity, powerup_level);
}

}  // namespace gh
