#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/SkillRows.h"

namespace gh {

class BattleSquadSlot;
class QFUnitInstance;

// The stronger variants of active skills, which an enhanced hero casts by chance.
class EnhancedActiveSkillSys {
public:
    enum class ENHANCED_TYPE { COUNT, TARGET_1, PATTERN_1, VALUE_1, TARGET_2, PATTERN_2, VALUE_2 };

    static const EnhancedActiveSkill* RSC(int32_t activeSkillId);

    // Rolls for the variant. For a reservation, any chance at all counts as a success.
    static bool Apply(const BattleSquadSlot& slot, const ActiveSkill& skill, bool reserve);
    static bool Apply(const QFUnitInstance& unit, const ActiveSkill& skill, bool reserve);

    // A new row for the action that casts it; none for a skill without a variant.
    static std::shared_ptr<ActiveSkill> MakeEnhancedActiveSkill(const ActiveSkill& skill);
    static std::shared_ptr<ActiveSkill> GetEnhancedActiveSkill(const ActiveSkill& skill) {
        return MakeEnhancedActiveSkill(skill);
    }

    // What the variant changes.
    static bool IsEnhancedType_MainTarget(const EnhancedActiveSkill& row) { return row.target1 > 0; }
    static bool IsEnhancedType_SubTarget(const EnhancedActiveSkill& row) { return row.target2 > 0; }
    static bool IsEnhancedType_Buff(const EnhancedActiveSkill& row) {
        return row.buff1_rsc_id > 0 || row.buff2_rsc_id > 0;
    }
    static bool IsEnhancedType(const EnhancedActiveSkill& row, ENHANCED_TYPE type);
};

}  // namespace gh
