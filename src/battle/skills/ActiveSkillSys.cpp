#include "battle/skills/ActiveSkillSys.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"

namespace gh {

ActiveSkill* ActiveSkillSys::GetRSC(int32_t rscId) {
    return Game::RSC().active_skill->dic.Find(rscId);
}

bool ActiveSkillSys::IsCurePattern(const ActiveSkillPatternInfo& entry) {
    const auto within = [&entry](int32_t first, int32_t last) {
        return entry.pattern >= first && entry.pattern <= last;
    };
    return entry.pattern == 200200 || entry.pattern == 216100 || within(201100, 201107) || within(201198, 201203) ||
           within(203100, 203105) || within(9800013, 9800016);
}

}  // namespace gh
