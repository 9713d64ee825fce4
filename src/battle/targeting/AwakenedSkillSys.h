#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

class BattleSquadSlot;
struct AwakenedSkill;

// The awakened skills: their rows, and when they fire.
class AwakenedSkillSys {
public:
    enum class ApplyTiming { STATIC = 0, CAL_BASE_STAT = 99 };

    static const AwakenedSkill* GetRSC(int32_t rscId);

    static bool CheckApplyCondition(BattleSquadSlot* mainSlot, BattleSquadSlot* targetSlot, int32_t condition,
                                    int32_t value, int32_t value2, int32_t damage) {
        Pending("AwakenedSkillSys::CheckApplyCondition", mainSlot, targetSlot, condition, value, value2, damage);
        return false;
    }
};

}  // namespace gh
