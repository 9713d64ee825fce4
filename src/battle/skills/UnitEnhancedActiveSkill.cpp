/*
 * Keeps a hero's skill enhancements within the bounds of the static data and rolls whether a cast
 * becomes the enhanced one.
 */
#include "battle/skills/UnitEnhancedActiveSkill.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

int32_t HighestEnhancement() {
    return Game::RSC().general->skill_enhancement_maximum_value;
}

}  // namespace

void UnitEnhancedActiveSkill::SetValue(int32_t order, int32_t value) {
    if (Has(order) && value >= 0 && value <= HighestEnhancement()) enhancedActiveSkillValue[order] = value;
}

bool UnitEnhancedActiveSkill::CalApply(int32_t order, int32_t equipmentValue) const {
    // Added in 64 bits so that the sum cannot overflow. A value of 20 with 15 from equipment
    // succeeds on draws below 35, and a sum below 1 draws nothing.
    const int64_t chance = int64_t{GetValue(order)} + equipmentValue;
    return chance >= 1 && Random::Int(0, HighestEnhancement()) < chance;
}

}  // namespace gh
