/*
 * Describes, for each battle rate, where its value comes from and how it is limited, and leaves
 * the calculation to Rate. A rule names the PatternSys function that supplies the skills' part and
 * a limit; it may add a gear option, a getter of the base tier and an artifact getter. Most
 * methods build their rule on the spot, while accuracy, dodge and penetration use named ones. The
 * fields are given by position, so their order matters.
 */
#include "battle/hero/stats/BattleRates.h"

#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/stats/RateRule.h"

namespace gh {
namespace {

using Limit = RateRule::Limit;
using Option = StatUtil::STAT_OPTION_TYPE;

}  // namespace

// These three rules are static members of RateRule rather than temporaries, so other code can
// refer to the very same rule. They are also the only ones here with an artifact getter.
const RateRule RateRule::kAccuracy{&PatternSys::GetPatternValue_Accuracy_Rate, Limit::None, Option::ACCURACY_RATE_RATE,
                                   &BaseAbility::ACCURACY_RATE, &QFUnitInstance::GetArtifactEffect_AccuracyRate};
const RateRule RateRule::kDodge{&PatternSys::GetPatternValue_Dodge_Rate, Limit::None, Option::DODGE_RATE,
                                &BaseAbility::DODGE_RATE, &QFUnitInstance::GetArtifactEffect_DodgeRate};
const RateRule RateRule::kPenetration{&PatternSys::GetPatternValue_Penetrate_Rate, Limit::None,
                                      Option::PENETRATE_RATE_RATE, &BaseAbility::PENETRATE_RATE,
                                      &QFUnitInstance::GetArtifactEffect_PenetRate};

// --- Those that gear can raise

float BattleRates::CRITICAL_RATE() const {
    // From here on, a rule with an option also names the base getter of the same rate. The two
    // belong together: a getter from another rate would still compile, since all have the same
    // type.
    return Rate({&PatternSys::GetPatternValue_Critical_Rate, Limit::None, Option::CRITICAL_RATE_RATE,
                 &BaseAbility::CRITICAL_RATE});
}

float BattleRates::CRITICAL_EVASION_RATE() const {
    // The option says dodge where the rate says evasion; CRITICAL_DODGE_RATE is the gear side of
    // this critical evasion, not of DODGE_RATE.
    return Rate({&PatternSys::GetPatternValue_Critical_Evasion_Rate, Limit::None, Option::CRITICAL_DODGE_RATE,
                 &BaseAbility::CRITICAL_EVASION_RATE});
}

float BattleRates::CRITICAL_BONUS_RATE() const {
    // The critical bonus goes with the gear option for critical damage, and its reduction below
    // with the one for critical defence.
    return Rate({&PatternSys::GetPatternValue_Critical_Bonus_Rate, Limit::None, Option::CRITICAL_DAMAGE_RATE,
                 &BaseAbility::CRITICAL_BONUS_RATE});
}

float BattleRates::CRITICAL_BONUS_REDUCTION_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Critical_Bonus_Reduction_Rate, Limit::None, Option::CRITICAL_DEFENCE_RATE,
                 &BaseAbility::CRITICAL_BONUS_REDUCTION_RATE});
}

float BattleRates::HEAL_INCREASE_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Heal_Increase_Rate, Limit::None, Option::HEAL_INCREASE_PLUS,
                 &BaseAbility::HEAL_INCREASE_RATE});
}

float BattleRates::ACCURACY_RATE() const {
    // Hands over the shared rule, so a change to kAccuracy reaches this rate and every other user
    // of that rule.
    return Rate(RateRule::kAccuracy);
}

float BattleRates::DODGE_RATE() const {
    return Rate(RateRule::kDodge);
}

float BattleRates::PENETRATE_RATE() const {
    return Rate(RateRule::kPenetration);
}

float BattleRates::COUNTER_RATE() const {
    // The one rate with a gear option that also has a limit: it is capped at 100, with no lower
    // bound.
    return Rate({&PatternSys::GetPatternValue_Counter_Rate, Limit::AtMost100, Option::COUNTER_ATTACK_RATE,
                 &BaseAbility::COUNTER_RATE});
}

// --- Those that come from skills alone

float BattleRates::CURE_INCREASE_RATE() const {
    // Names no base getter, although BaseAbility has a CURE_INCREASE_RATE. Changing that constant
    // therefore doesn't change this rule; the same holds for the other rates below that have a
    // base counterpart.
    return Rate({&PatternSys::GetPatternValue_Cure_Increase_Rate, Limit::None});
}

float BattleRates::ACTIVESKILL_VALUE_RATE() const {
    // Without a limit a negative value stays negative, so skills can lower this rate below zero.
    return Rate({&PatternSys::GetPatternValue_ActiveSkill_Value_Rate, Limit::None});
}

float BattleRates::CRITICAL_RATE_FAR() const {
    // The floor means that penalties can at most cancel the bonus: skills that add up to -15 count
    // as 0. The far and close variants are rates of their own, and this method doesn't add
    // CRITICAL_RATE to them.
    return Rate({&PatternSys::GetPatternValue_Critical_Rate_By_Far, Limit::AtLeast0});
}

float BattleRates::CRITICAL_RATE_CLOSE() const {
    return Rate({&PatternSys::GetPatternValue_Critical_Rate_By_Close, Limit::AtLeast0});
}

float BattleRates::CRITICAL_RATE_BY_TURNCOUNT() const {
    return Rate({&PatternSys::GetPatternValue_Critical_Rate_By_TurnCount, Limit::AtLeast0});
}

float BattleRates::ACCURACY_RATE_FAR() const {
    return Rate({&PatternSys::GetPatternValue_Accuracy_Rate_Far, Limit::AtLeast0});
}

float BattleRates::ACCURACY_RATE_CLOSE() const {
    return Rate({&PatternSys::GetPatternValue_Accuracy_Rate_Close, Limit::AtLeast0});
}

float BattleRates::ACCURACY_RATE_REMAIN_UNIT() const {
    return Rate({&PatternSys::GetPatternValue_Accuracy_Rate_Remain_Unit, Limit::AtLeast0});
}

float BattleRates::BONUS_ATK_RATE_ONE() const {
    // A separate rate from BONUS_ATK_RATE, with its own pattern function and without that one's
    // upper bound.
    return Rate({&PatternSys::GetPatternValue_Bonus_Attack_Rate_One, Limit::AtLeast0});
}

float BattleRates::FINAL_DAMAGE_ATTACK_RATE() const {
    // The damage dealt; the next method, with DAMAGED in its name, reads a different pattern
    // function, and the two are easily confused.
    return Rate({&PatternSys::GetPatternValue_Final_Damage_Attack_Rate, Limit::AtLeast0});
}

float BattleRates::FINAL_DAMAGED_ATTACK_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Final_Damaged_Attack_Rate, Limit::AtLeast0});
}

float BattleRates::FINAL_DAMAGE_ATTACK_RATE_FAR() const {
    return Rate({&PatternSys::GetPatternValue_Final_Damage_Attack_Rate_Far, Limit::AtLeast0});
}

float BattleRates::FINAL_DAMAGE_ATTACK_RATE_CLOSE() const {
    return Rate({&PatternSys::GetPatternValue_Final_Damage_Attack_Rate_Close, Limit::AtLeast0});
}

float BattleRates::ACTIVESKILL_COOLTIME_RATE() const {
    // With only a floor and no ceiling, this rate and the durations below can exceed 100, which
    // whoever applies them has to expect.
    return Rate({&PatternSys::GetPatternValue_ActiveSkill_CoolTime_Rate, Limit::AtLeast0});
}

float BattleRates::WEAK_DURATION_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Weak_Duration_Rate, Limit::AtLeast0});
}

float BattleRates::CONT_DMG_DURATION_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Cont_Dmg_Duration_Rate, Limit::AtLeast0});
}

float BattleRates::GROGGY_DURATION_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Groggy_Duration_Rate, Limit::AtLeast0});
}

float BattleRates::WHOLE_DURATION_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Whole_Duration_Rate, Limit::AtLeast0});
}

float BattleRates::DAMAGE_REFLECT_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Damage_Reflect_Rate, Limit::AtLeast0});
}

float BattleRates::DAMAGE_BLOCK_BY_HP_RATE() const {
    return Rate({&PatternSys::GetPatternValue_Damage_Block_By_HP_Rate, Limit::AtLeast0});
}

float BattleRates::BONUS_ATK_RATE() const {
    // The only rate here bounded on both sides: skills that add up to 70 count as 50, and a
    // negative sum counts as 0.
    return Rate({&PatternSys::GetPatternValue_Bonus_Attack_Rate, Limit::From0To50});
}

float BattleRates::FINAL_DAMAGE_DEFENCE_RATE() const {
    // Capped at 100 but without a floor, unlike the attack rates above: a sum of 130 counts as
    // 100, while -20 stays -20.
    return Rate({&PatternSys::GetPatternValue_Final_Damage_Defence_Rate, Limit::AtMost100});
}

}  // namespace gh
