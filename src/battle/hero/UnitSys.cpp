#include "battle/hero/UnitSys.h"

#include "data/schema/HeroRows.h"
#include "player/GoodsRows.h"

namespace gh {

const Unit* UnitSys::GetRSC(int32_t rscId) {
    return FindGoodsRow(&GhRSC::unit, rscId);
}

}  // namespace gh
