/*
 * Gives checked access to the steps of an active skill; step 0 is the main one.
 */
#include "data/schema/SkillRows.h"

#include <string>

#include "engine/base/Error.h"

namespace gh {
namespace {

// A template, so that const and mutable skills share one check. A skill with two steps accepts 0
// and 1; anything else throws, and without steps even MainSPI throws.
auto& StepOf(auto& skill, int32_t index) {
    if (index < 0 || index >= std::ssize(skill.activeSkillPatternInfo)) {
        throw ArgumentError("Skill " + std::to_string(skill.active_skill_rsc_id) + " has no step " +
                            std::to_string(index));
    }
    return skill.activeSkillPatternInfo[static_cast<size_t>(index)];
}

}  // namespace

ActiveSkillPatternInfo& ActiveSkill::MainSPI() {
    return StepOf(*this, 0);
}

const ActiveSkillPatternInfo& ActiveSkill::MainSPI() const {
    return StepOf(*this, 0);
}

int32_t ActiveSkill::GetTargetPatterrnIDByPatternIndex(int32_t index) const {
    const ActiveSkillPatternInfo& step = StepOf(*this, index);
    // A legacy step takes its target from the main step.
    return step.IsLegacyTarget() ? MainSPI().target : step.target;
}

}  // namespace gh
