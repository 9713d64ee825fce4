/*
 * Finds the boss raid stage of a week; 0 means that no row has that index.
 */
#include "data/schema/RaidRows.h"

#include "data/rows/FirstRow.h"

namespace gh {

int32_t BossRaidProtocol::GetStageID(int32_t week_id) const {
    const BossRaid* raid = FirstRow(list, [&](const BossRaid& row) { return row.index == week_id; });
    return raid ? raid->stage_id : 0;
}

}  // namespace gh
