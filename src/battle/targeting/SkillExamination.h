#pragma once

#include <memory>

namespace gh {

class BattleSquadSlot;
struct ActiveSkill;

// Whether a skill that the player picks would do anything.
class SkillExamination {
public:
    enum class REFUSE_TYPE {
        NONE = 0,
        NO_EXIST_UNSPELLABLE_BUFF = 1,
        NO_EXIST_DAMAGED_UNIT = 2,
        NO_EXIST_UNSPELLABLE_DEBUFF = 3,
        NO_EXIST_DEBUFF = 4,
        NO_EXIST_DIED_UNIT = 5,
        NO_EXIST_SUMMON_POSITION = 6,
        NO_EXIST_TARGET = 7,
        NOT_ACTIVESKILL_HP_RATE_OVER_N = 8,
        NOT_REDUCE_OTHER_ACTIVE_SKILL_COOL_TIME = 9,
        NOT_EXIST_BUFF_DIVERSITY = 10,
    };

    static REFUSE_TYPE Examine(BattleSquadSlot& slot, const ActiveSkill& skill);
    static void ShowMessage(REFUSE_TYPE refusal);

    // The skill's enhanced version when that applies, else the skill itself. Without isReserve it rolls for it.
    static std::shared_ptr<const ActiveSkill> CalEnhancedActiveSkill(const BattleSquadSlot& slot,
                                                                     const ActiveSkill& skill, bool isReserve);
};

}  // namespace gh
