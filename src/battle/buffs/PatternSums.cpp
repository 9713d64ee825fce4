#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/BattleSquadSlot.h"
#include "engine/base/Error.h"

// What each pattern adds to each stat: first the kinds of terms, then one row of terms a stat.
namespace gh {
namespace {

using Operand = PatternSum::Operand;
using enum SkillPatternInfo::PATTERN;

const QFUnitInstance& HolderOf(const Operand& entry) {
    if (!entry.unit) throw NullReferenceError("The pattern depends on a hero, and none is given");
    return *entry.unit;
}

const BattleSquadSlot* HoldersSlot(const Operand& entry) {
    return entry.unit ? PatternSys::GetSlot(*entry.unit) : nullptr;
}

float Plus(const Operand& entry) {
    return entry.value;
}

float Minus(const Operand& entry) {
    return -entry.value;
}

template <int kAmount>
float Always(const Operand&) {
    return kAmount;
}

// --- Terms that depend on the hero

float PerEquipmentGrade(const Operand& entry) {
    return entry.value * HolderOf(entry).GetTotalEquipedQualityVal();
}

float PercentOfBaseDefence(const Operand& entry) {
    return entry.value * static_cast<float>(HolderOf(entry).ability.baseAbility.DEF()) / 100;
}

float PercentOfDefence(const Operand& entry) {
    return entry.value * static_cast<float>(HolderOf(entry).ability.fEnvAbility.DEF()) / 100;
}

// The attack sum is a percentage of the base attack, so the points are turned into one.
float DefenceAsAttackPercent(const Operand& entry) {
    const float points = PercentOfDefence(entry);
    const int32_t baseAttack = HolderOf(entry).ability.baseAbility.ATK();
    return baseAttack == 0 ? 0 : points * 100 / static_cast<float>(baseAttack);
}

float PerDefenceStep(const Operand& entry) {
    constexpr int32_t kStep = 300;
    const int64_t steps = HolderOf(entry).ability.fEnvAbility.DEF() / kStep;
    return static_cast<float>(TruncateToInt(entry.value) * steps);
}

float MoreForWater(const Operand& entry) {
    return HolderOf(entry).Row().Attribute() == Unit::AttributeType::WATER ? entry.value + 25 : entry.value;
}

float FixedForFire(const Operand& entry) {
    return HolderOf(entry).Row().Attribute() == Unit::AttributeType::FIRE ? 25 : entry.value;
}

// --- Terms that depend on the battle, and add nothing outside one

float ByLostHP(const Operand& entry) {
    const BattleSquadSlot* slot = HoldersSlot(entry);
    if (!slot || slot->MAX_HP() <= 0) return 0;  // While the slot is being filled, it has no maximum yet.
    const float left = static_cast<float>(slot->HP()) / static_cast<float>(slot->MAX_HP());
    return entry.value * ((100 - left * 100) / 100);
}

float PerElementInSquad(const Operand& entry) {
    const BattleSquadSlot* slot = HoldersSlot(entry);
    const BattleSquad* squad = slot ? slot->GetBattleSquad() : nullptr;
    return squad ? entry.value * static_cast<float>(squad->GetAttributeCount()) : 0;
}

float PerOpponentOfUnit(const Operand& entry) {
    const BattleSquadSlot* slot = HoldersSlot(entry);
    return slot ? entry.value * static_cast<float>(slot->GetRemainEnemy(*slot)) : 0;
}

float PerOpponentOfSlot(const Operand& entry) {
    if (!entry.slot || entry.slot->use_type != SquadUse::FOR_BATTLE || !Battle::Instance()) return 0;
    return entry.value * static_cast<float>(entry.slot->GetRemainEnemy(*entry.slot));
}

float StoredShield(const Operand& entry) {
    return entry.buff && entry.buff->val > 0 ? entry.buff->val : 0;
}

}  // namespace

const PatternSum PatternSys::GetPatternValue_Atk{{
    {ATK_UP, Plus},
    {ATK_UP_AND_DEF_DOWN, Plus},
    {ATK_UP_AND_SPEED_UP, Plus},
    {DIVERSITY, Plus},
    {ATK_UP_BY_EQUIPMENT, PerEquipmentGrade},
    {ATK_UP_BY_DEFENCE, DefenceAsAttackPercent},
    {ATK_UP_BY_LOSS_HP, ByLostHP},
    {ATK_DEF_SPD_UP_BY_ATTRIBUTE_COUNT, PerElementInSquad},
}};
const PatternSum PatternSys::GetPatternValue_Atk_Down{{
    {ATK_DOWN, Minus},
    {ATK_DOWN_AND_DEF_DOWN, Minus},
    {DEF_UP_AND_ATK_DOWN, Always<-50>},
}};
const PatternSum PatternSys::GetPatternValue_Def{{
    {DEF_UP_PLUS, Plus},
    {DEF_UP_BY_ACC_AWAKENDSKILL, PercentOfBaseDefence},
}};
const PatternSum PatternSys::GetPatternValue_Def_Mul{{
    {DEF_UP, Plus},
    {DEF_UP_AND_ATK_DOWN, Plus},
    {DIVERSITY, Plus},
    {DEF_UP_BY_EQUIPMENT, PerEquipmentGrade},
    {DEF_UP_BY_LOSS_HP, ByLostHP},
    {ATK_DEF_SPD_UP_BY_ATTRIBUTE_COUNT, PerElementInSquad},
}};
const PatternSum PatternSys::GetPatternValue_Def_Down{{{DEF_DOWN_MINUS, Minus}}};
const PatternSum PatternSys::GetPatternValue_Def_Down_Mul{{
    {DEF_DOWN, Minus},
    {ATK_DOWN_AND_DEF_DOWN, Minus},
    {ATK_UP_AND_DEF_DOWN, Always<-50>},
}};
const PatternSum PatternSys::GetPatternValue_Hp{{
    {HP_UP, Plus},
    {HP_UP_BY_EQUIPMENT, PerEquipmentGrade},
    {HP_UP_BY_DEFENCE, PercentOfDefence},
}};
const PatternSum PatternSys::GetPatternValue_Hp_Down{{{HP_DOWN, Minus}}};
const PatternSum PatternSys::GetPatternValue_Speed{{
    {ATB_SPEED_UP, Plus},
    {ATK_UP_AND_SPEED_UP, Plus},
    {DIVERSITY, Plus},
    {ATB_SPEED_UP_BY_REMAIN_HP, ByLostHP},
    {ATB_SPEED_UP_BY_EQUIPMENT, PerEquipmentGrade},
    {ATK_DEF_SPD_UP_BY_ATTRIBUTE_COUNT, PerElementInSquad},
}};
const PatternSum PatternSys::GetPatternValue_Speed_Down{{
    {ATB_SPEED_DOWN, Minus},
    {FROSTBITE, Always<-10>},
}};
const PatternSum PatternSys::GetPatternValue_Shield{{
    {SHIELD, Plus},
    {SHIELD_BY_GENERATED_SLOT, Plus},
    {SHIELD_BY_DAMAGED, StoredShield},
}};
const PatternSum PatternSys::GetPatternValue_Critical_Rate{{
    {CRITICAL_RATE_UP, Plus},
    {CRITICAL_RATE_UP_AND_BONUS_RATE_UP, Plus},
    {CRITICAL_RATE_UP_BY_LOSS_HP, ByLostHP},
    {CRITICAL_RATE_UP_MULTI_N_BY_DEFENCE, PerDefenceStep},
    {CRITICAL_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Critical_Rate_By_Far{{{CRITICAL_RATE_UP_BY_FAR, Plus}}};
const PatternSum PatternSys::GetPatternValue_Critical_Rate_By_Close{{{CRITICAL_RATE_UP_BY_CLOSE, Plus}}};
const PatternSum PatternSys::GetPatternValue_Critical_Rate_By_TurnCount{{{CRITICAL_RATE_UP_BY_TURNCOUNT, Plus}}};
const PatternSum PatternSys::GetPatternValue_Critical_Evasion_Rate{{
    {CRITICAL_EVASION_RATE_UP, Plus},
    {CRITICAL_EVASION_RATE_UP_AND_BONUS_REDUCTION_RATE_DOWN, Plus},
    {CRITICAL_EVASION_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Critical_Bonus_Rate{{
    {CRITICAL_BONUS_RATE_UP, Plus},
    {SHARP, Plus},
    {CRITICAL_RATE_UP_AND_BONUS_RATE_UP, Always<50>},
    {CRITICAL_BONUS_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Critical_Bonus_Reduction_Rate{{
    {CRITICAL_BONUS_REDUCTION_RATE_UP, Plus},
    {CRITICAL_EVASION_RATE_UP_AND_BONUS_REDUCTION_RATE_DOWN, Always<50>},
    {CRITICAL_BONUS_REDUCTION_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Critical_Resistance_Rate{{
    {CRITICAL_RESISTANCE_RATE_UP, Plus},
    {CRITICAL_RESISTANCE_RATE_UP_AND_DAMAGE_REDUCTION_RATE_UP, Plus},
}};
const PatternSum PatternSys::GetPatternValue_ReduceDamageByCritical{{
    {CRITICAL_DAMAGE_REDUCTION_RATE_UP, Plus},
    {CRITICAL_RESISTANCE_RATE_UP_AND_DAMAGE_REDUCTION_RATE_UP, Plus},
}};
const PatternSum PatternSys::GetPatternValue_Counter_Rate{{
    {COUNTER_RATE_UP, Plus},
    {COUNTER_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Accuracy_Rate{{
    {ACCURACY_RATE_UP, Plus},
    {ACCURACY_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Accuracy_Rate_Far{{{ACCURACY_RATE_UP_BY_FAR, Plus}}};
const PatternSum PatternSys::GetPatternValue_Accuracy_Rate_Close{{{ACCURACY_RATE_UP_BY_CLOSE, Plus}}};
const PatternSum PatternSys::GetPatternValue_Accuracy_Rate_Remain_Unit{{{ACCURACY_RATE_UP_BY_REMAIN_UNIT, Plus}}};
const PatternSum PatternSys::GetPatternValue_Dodge_Rate{{
    {DODGE_RATE_UP, Plus},
    {DODGE_RATE_UP_BY_LOSS_HP, ByLostHP},
    {DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP, MoreForWater},
    {DODGE_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Penetrate_Rate{{
    {PENETRATE_RATE_UP, Plus},
    {PENETRATE_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Cure_Increase_Rate{{{CURE_INCREASE_RATE_UP, Plus}}};
const PatternSum PatternSys::GetPatternValue_Heal_Increase_Rate{{
    {HEAL_INCREASE_RATE_UP, Plus},
    {HEAL_INCREASE_RATE_DOWN, Minus},
    {BLEED, Always<-50>},
}};
const PatternSum PatternSys::GetPatternValue_Damage_Reduce_Rate{{
    {DAMAGE_REDUCE_RATE_UP, Plus},
    {DAMAGE_REDUCE_RATE_UP_BY_REMAIN_ENEMY, PerOpponentOfUnit},
    {DAMAGE_REDUCE_RATE_UP_BY_LOSS_HP, ByLostHP},
    {DAMAGE_REDUCE_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Bonus_Attack_Rate{{{BONUS_ATK_RATE_UP, Plus}}};
const PatternSum PatternSys::GetPatternValue_Bonus_Attack_Rate_One{{
    {BONUS_ATK_RATE_UP_ONE, Plus},
    {BONUS_ATK_RATE_UP_ONE_ACCUMULATE, Plus},
}};
const PatternSum PatternSys::GetPatternValue_ActiveSkill_Value_Rate{{
    {ACTIVESKILL_VALUE_RATE_UP, Plus},
    {ACTIVESKILL_VALUE_RATE_UP_COOLTIME_UP, Plus},
    {ACTIVESKILL_VALUE_RATE_UP_DOWN, Minus},
    {ACTIVESKILL_VALUE_RATE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_ActiveSkill_CoolTime_Rate{{
    {ACTIVESKILL_COOLTIME_RATE_DOWN, Plus},
    {ACTIVESKILL_COOLTIME_RATE_UP, Minus},
    {ACTIVESKILL_VALUE_RATE_UP_COOLTIME_UP, Always<-1>},
}};
const PatternSum PatternSys::GetPatternValue_Final_Damage_Attack_Rate_By_Cal{{{FINAL_DAMAGE_ATTACK_BY_CAL, Plus}}};
const PatternSum PatternSys::GetPatternValue_Final_Damage_Attack_Rate{{
    {FINAL_DAMAGE_ATTACK, Plus},
    {FINAL_DAMAGE_ATTACK_BY_ACTIVE_SKILL_COUNT, Plus},
    {FINAL_DAMAGE_ATTACK_BY_REMAIN_EMEMY, PerOpponentOfSlot},
}};
const PatternSum PatternSys::GetPatternValue_Final_Damaged_Attack_Rate{{{FINAL_DAMAGED_UP, Plus}}};
const PatternSum PatternSys::GetPatternValue_Final_Damage_Attack_Rate_Far{{{FINAL_DAMAGE_ATTACK_BY_FAR, Plus}}};
const PatternSum PatternSys::GetPatternValue_Final_Damage_Attack_Rate_Close{{{FINAL_DAMAGE_ATTACK_BY_CLOSE, Plus}}};
const PatternSum PatternSys::GetPatternValue_Final_Damage_Defence_Rate{{
    {FINAL_DAMAGE_DEFENCE, Plus},
    {REDUCE_FINAL_DAMAGE_AND_SHARE, Plus},
}};
const PatternSum PatternSys::GetPatternValue_Weak_Duration_Rate{{{WEAK_DURATION_RATE_DOWN, Plus}}};
const PatternSum PatternSys::GetPatternValue_Cont_Dmg_Duration_Rate{{{CONT_DMG_DURATION_RATE_DOWN, Plus}}};
const PatternSum PatternSys::GetPatternValue_Groggy_Duration_Rate{{{GROGGY_DURATION_RATE_DOWN, Plus}}};
const PatternSum PatternSys::GetPatternValue_Groggy_Duration_Rate_UP{{{GROGGY_DURATION_RATE_UP, Plus}}};
const PatternSum PatternSys::GetPatternValue_Whole_Duration_Rate{{{WHOLE_DURATION_RATE_DOWN, Plus}}};
const PatternSum PatternSys::GetPatternValue_Buff_Duration_Rate{{{BUFF_DURATION_RATE_UP, Plus}}};
const PatternSum PatternSys::GetPatternValue_Damage_Block_By_HP_Rate{{
    {DAMAGE_BLOCK_BY_HP_RATE, Plus},
    {DAMAGE_BLOCK_BY_HP_RATE_FIRE_ATTRIBUTE_ADD_DAMAGE_BLOCK, FixedForFire},
}};
const PatternSum PatternSys::GetPatternValue_Damage_Block_Under_HP{{{DAMAGE_BLOCK_UNDER_HP, Plus}}};
const PatternSum PatternSys::GetPatternValue_Damage_Reflect_Rate{{{REFLECT_FINAL_DAMAGE, Plus}}};
const PatternSum PatternSys::GetPatternValue_SkillCoolTimeUp_Immune_Rate{{
    {SKILL_COOLTIME_UP_IMMUNE, Plus},
    {SKILL_COOLTIME_UP_IMMUNE_AND_COOLTIME_DOWN, Always<100>},
}};
const PatternSum PatternSys::GetPatternValue_Debuff_Resistance{{
    {DEBUFF_RESISTANCE_UP, Plus},
    {DEBUFF_RESISTANCE_DOWN, Minus},
}};
const PatternSum PatternSys::GetPatternValue_Rebirth_Resistance{{{REBIRTH_RESISTANCE_UP, Plus}}};

}  // namespace gh
