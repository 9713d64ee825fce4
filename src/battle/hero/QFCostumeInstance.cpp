/*
 * Looks the costume's row up afresh at each question; without a row, the hero's id is 0.
 */
#include "battle/hero/QFCostumeInstance.h"

#include "data/schema/CostumeRows.h"
#include "player/GoodsRows.h"

namespace gh {

const CostumeInfo* QFCostumeInstance::RSC() const {
    return FindGoodsRow(&GhRSC::costume_info, rsc_id);
}

int32_t QFCostumeInstance::UnitRscId() const {
    const CostumeInfo* row = RSC();
    return row ? row->unit_rsc_id : 0;
}

}  // namespace gh
