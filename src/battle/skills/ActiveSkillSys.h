#pragma once

#include <algorithm>
#include <cstdint>

#include "data/schema/SkillRows.h"

namespace gh {

// Questions about the rows of active skills.
class ActiveSkillSys {
public:
    static ActiveSkill* GetRSC(int32_t rscId);  // Not const: a hero writes its cool time into the row.
    static bool IsCurePattern(const ActiveSkillPatternInfo& entry);

    // The skill's first step with that pattern, or none.
    static const ActiveSkillPatternInfo* SearchSPIByPattern(const ActiveSkill& skill, int32_t pattern) {
        const auto found = std::ranges::find(skill.activeSkillPatternInfo, pattern, &ActiveSkillPatternInfo::pattern);
        return found == skill.activeSkillPatternInfo.end() ? nullptr : &*found;
    }
};

}  // namespace gh
