/*
 * Builds a new hero on each call, testing for a row first because quality_init raises an error
 * without one.
 */
#include "battle/hero/HeroOfKind.h"

#include "battle/hero/QFUnitInstance.h"

namespace gh {

std::shared_ptr<QFUnitInstance> HeroOfKind(int32_t rscId, int32_t level) {
    auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(rscId);
    hero->lv = level;
    if (hero->RSC()) hero->quality_now = hero->quality_init();
    return hero;
}

}  // namespace gh
