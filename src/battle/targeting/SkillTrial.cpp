/*
 * Runs the targeting rules as a use check, for a skill as given or in its enhanced form, and keeps
 * what they found.
 */
#include "battle/targeting/SkillTrial.h"

#include "battle/targeting/SkillExamination.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/SkillRows.h"

namespace gh {

SkillTrial::SkillTrial(BattleSquadSlot& slot, const ActiveSkill& tried) : skill(tried) {
    TargetingPattern::DecideTargetOfSkillPatternUseCheck(slot, targets_, skill, skill.MainSPI());
}

SkillTrial SkillTrial::Enhanced(BattleSquadSlot& slot, const ActiveSkill& plain) {
    const auto best = SkillExamination::CalEnhancedActiveSkill(slot, plain, true);
    SkillTrial trial(slot, *best);
    // The trial refers to this skill without owning it, so it must hold the pointer too.
    trial.enhanced_ = best;
    return trial;
}

}  // namespace gh
