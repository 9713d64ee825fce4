/*
 * Settles which image an enemy kind uses: a positive one as given, else that of its row, else the
 * kind's id.
 */
#include "battle/setup/DungeonUnit.h"

#include "battle/hero/UnitSys.h"
#include "data/schema/HeroRows.h"

namespace gh {

DungeonUnit::DungeonUnit(int32_t rscId, int32_t maxQuantity, int32_t imgId, bool doppelganger)
    : unit_rsc_id(rscId), max_qty(maxQuantity), img_id(imgId), isDoppelganger(doppelganger) {
    if (img_id > 0) return;
    const Unit* row = UnitSys::GetRSC(rscId);
    img_id = row ? row->img_id : rscId;
}

}  // namespace gh
