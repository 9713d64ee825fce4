#include "battle/skills/UnitEnhancedActiveSkill.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"

namespace gh {

void UnitEnhancedActiveSkill::SetRate(int index, int32_t rate) {
    if (Has(index) && rate >= 0 && rate <= Game::RSC().general->skill_enhancement_maximum_value) rates_[index] = rate;
}

}  // namespace gh
