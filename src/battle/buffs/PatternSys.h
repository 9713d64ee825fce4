#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <span>

#include "data/schema/BuffRows.h"

namespace gh {

class AwakenedSkillInstance;
class BattleSquadSlot;
class BuffInstance;
class PatternSum;
class QFUnitInstance;

// The patterns, the effects that buffs and awakened skills are made of, and what they add up to for each stat.
class PatternSys {
public:
    // Which entries are summed.
    enum class CALL_TYPE {
        AWAKENED_BASE = 0,  // The hero's awakened skills that are always on.
        AWAKENED_DISH = 1,  // The given awakened effects.
        BUFF = 2,           // The given buffs.
        AWAKENED_CAL = 3,   // The hero's awakened skills that are on while a condition holds.
    };

    using Buffs = std::span<const std::shared_ptr<BuffInstance>>;
    using Effects = std::span<const std::shared_ptr<AwakenedSkillInstance>>;

    struct Entry {
        int32_t pattern = 0;  // 0 for an entry that does not count.
        float value = 0;
    };

    static const Pattern* GetRSC(int32_t rscId);
    static int32_t ImmunePattern(int32_t pattern);  // The pattern that guards against that ailment, or 0.
    static bool IsPatternType_Weak(Pattern::PATTERN_TYPE type) { return type == Pattern::PATTERN_TYPE::WEAKEN; }
    static bool IsPatternType_ContDmg(Pattern::PATTERN_TYPE type) { return type == Pattern::PATTERN_TYPE::CONT_DMG; }
    static bool IsPatternType_Groogy(Pattern::PATTERN_TYPE type) { return type == Pattern::PATTERN_TYPE::GROGGY; }

    static int32_t GetPatternCount(CALL_TYPE type, const QFUnitInstance* unit, Buffs buffs, Effects effects);
    static Entry GetPatternValue(int32_t index, CALL_TYPE type, const QFUnitInstance* unit, Buffs buffs,
                                 Effects effects);
    static BattleSquadSlot* GetSlot(const QFUnitInstance& unit);  // On either side; none outside a battle.

    // --- The sums, whose terms stand in PatternSums.cpp:  GetPatternValue_Atk(CALL_TYPE::BUFF, hero, buffs)

    static const PatternSum GetPatternValue_Atk;
    static const PatternSum GetPatternValue_Atk_Down;
    static const PatternSum GetPatternValue_Def;
    static const PatternSum GetPatternValue_Def_Mul;
    static const PatternSum GetPatternValue_Def_Down;
    static const PatternSum GetPatternValue_Def_Down_Mul;
    static const PatternSum GetPatternValue_Hp;
    static const PatternSum GetPatternValue_Hp_Down;
    static const PatternSum GetPatternValue_Speed;
    static const PatternSum GetPatternValue_Speed_Down;
    static const PatternSum GetPatternValue_Shield;
    static const PatternSum GetPatternValue_Critical_Rate;
    static const PatternSum GetPatternValue_Critical_Rate_By_Far;
    static const PatternSum GetPatternValue_Critical_Rate_By_Close;
    static const PatternSum GetPatternValue_Critical_Rate_By_TurnCount;
    static const PatternSum GetPatternValue_Critical_Evasion_Rate;
    static const PatternSum GetPatternValue_Critical_Bonus_Rate;
    static const PatternSum GetPatternValue_Critical_Bonus_Reduction_Rate;
    static const PatternSum GetPatternValue_Critical_Resistance_Rate;
    static const PatternSum GetPatternValue_ReduceDamageByCritical;
    static const PatternSum GetPatternValue_Counter_Rate;
    static const PatternSum GetPatternValue_Accuracy_Rate;
    static const PatternSum GetPatternValue_Accuracy_Rate_Far;
    static const PatternSum GetPatternValue_Accuracy_Rate_Close;
    static const PatternSum GetPatternValue_Accuracy_Rate_Remain_Unit;
    static const PatternSum GetPatternValue_Dodge_Rate;
    static const PatternSum GetPatternValue_Penetrate_Rate;
    static const PatternSum GetPatternValue_Cure_Increase_Rate;
    static const PatternSum GetPatternValue_Heal_Increase_Rate;
    static const PatternSum GetPatternValue_Damage_Reduce_Rate;
    static const PatternSum GetPatternValue_Bonus_Attack_Rate;
    static const PatternSum GetPatternValue_Bonus_Attack_Rate_One;
    static const PatternSum GetPatternValue_ActiveSkill_Value_Rate;
    static const PatternSum GetPatternValue_ActiveSkill_CoolTime_Rate;
    static const PatternSum GetPatternValue_Final_Damage_Attack_Rate_By_Cal;
    static const PatternSum GetPatternValue_Final_Damage_Attack_Rate;
    static const PatternSum GetPatternValue_Final_Damaged_Attack_Rate;
    static const PatternSum GetPatternValue_Final_Damage_Attack_Rate_Far;
    static const PatternSum GetPatternValue_Final_Damage_Attack_Rate_Close;
    static const PatternSum GetPatternValue_Final_Damage_Defence_Rate;
    static const PatternSum GetPatternValue_Weak_Duration_Rate;
    static const PatternSum GetPatternValue_Cont_Dmg_Duration_Rate;
    static const PatternSum GetPatternValue_Groggy_Duration_Rate;
    static const PatternSum GetPatternValue_Groggy_Duration_Rate_UP;
    static const PatternSum GetPatternValue_Whole_Duration_Rate;
    static const PatternSum GetPatternValue_Buff_Duration_Rate;
    static const PatternSum GetPatternValue_Damage_Block_By_HP_Rate;
    static const PatternSum GetPatternValue_Damage_Block_Under_HP;
    static const PatternSum GetPatternValue_Damage_Reflect_Rate;
    static const PatternSum GetPatternValue_SkillCoolTimeUp_Immune_Rate;
    static const PatternSum GetPatternValue_Debuff_Resistance;
    static const PatternSum GetPatternValue_Rebirth_Resistance;
};

// The sum for one stat: what each entry adds to it depends on the entry's pattern.
class PatternSum {
public:
    // An entry, with whatever its term may depend on.
    struct Operand {
        float value;
        const QFUnitInstance* unit;
        const BuffInstance* buff;  // None for an awakened skill.
        const BattleSquadSlot* slot;
    };

    struct Term {
        int32_t pattern;
        float (*of)(const Operand&);
    };

    // May draw random numbers, also for entries that add nothing. The slot is for the final damage.
    float operator()(PatternSys::CALL_TYPE type, const QFUnitInstance* unit, PatternSys::Buffs buffs = {},
                     PatternSys::Effects effects = {}, const BattleSquadSlot* slot = nullptr) const;

    std::initializer_list<Term> terms;
};

}  // namespace gh
