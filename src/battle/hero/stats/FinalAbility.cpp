#include "battle/hero/stats/FinalAbility.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitInBattle.h"
#include "battle/skills/SkillPatternInfo.h"
#include "core/SaturatingAdd.h"
#include "core/UtilNumber.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"

namespace gh {
namespace {

struct SlotSums {
    float buff = 0, aks = 0;
};

SlotSums SumsOn(const BattleSquadSlot* slot, const PatternSum& sum) {
    if (!slot) return {};
    const float buff = UnitInBattle::BuffSum(*slot, sum);
    return {buff, UnitInBattle::EffectSum(*slot, sum)};
}

// Applies one of the calculators for points to a stat's sums of rises and of falls.
int32_t Adjusted(int32_t value, int32_t (*calculate)(int32_t, float, float, float, float), const BattleSquadSlot* slot,
                 const PatternSum& rises, const PatternSum& falls) {
    const SlotSums up = SumsOn(slot, rises);
    const SlotSums down = SumsOn(slot, falls);
    return calculate(value, up.buff, up.aks, down.buff, down.aks);
}

int32_t PointsInBattle(const QFUnitInstance& hero, int32_t middle, const PatternSum& rises, const PatternSum& falls) {
    return Adjusted(middle, FinalAbility::Calculator_A, UnitInBattle::SlotOnItsSide(hero), rises, falls);
}

float RateInBattle(const QFUnitInstance& hero, float (MiddleAbility::*rate)() const, const PatternSum& sum,
                   float (*calculate)(float, float, float)) {
    const float middle = (hero.ability.midEnvAbility.*rate)();
    const SlotSums sums = SumsOn(UnitInBattle::SlotOnItsSide(hero), sum);
    return calculate(middle, sums.buff, sums.aks);
}

float RateOfEffectsAlone(const QFUnitInstance& hero, const PatternSum& sum) {
    const BattleSquadSlot* slot = UnitInBattle::SlotOnItsSide(hero);
    return FinalAbility::Calculator_B_Over100(0, 0, slot ? UnitInBattle::EffectSum(*slot, sum) : 0);
}

}  // namespace

float FinalAbility::Calculator(float midAbil, float buff, float aks) {
    return Util::Round(midAbil + buff + aks, 2);
}

float FinalAbility::Calculator_B_Over100(float midAbil, float buff, float aks) {
    return std::max(0.f, Calculator(midAbil, buff, aks));
}

float FinalAbility::Calculator_Limit100(float midAbil, float buff, float aks) {
    return std::min(100.f, Calculator(midAbil, buff, aks));
}

float FinalAbility::Calculator_C(float midAbil, float buff, float aks) {
    return std::min(50.f, Calculator_B_Over100(midAbil, buff, aks));
}

float FinalAbility::Calculator_E(float midAbil, float buff, int32_t digit) {
    return std::clamp(Util::Round(midAbil + buff / 100, digit), -100.f, 100.f);
}

int32_t FinalAbility::Calculator_H(int32_t midAbil, float buff, float aks) {
    return FloorToInt((buff + aks) / 100 * static_cast<float>(midAbil));
}

int32_t FinalAbility::Calculator_A(int32_t midAbil, float buff, float aks, float debuff, float deaks) {
    const int32_t buffed = SaturatingAdd(midAbil, Calculator_H(midAbil, buff, aks));
    return SaturatingAdd(buffed, Calculator_H(buffed, debuff, deaks));
}

int32_t FinalAbility::Calculator_F(int32_t midAbil, float buff, float aks, float debuff, float deaks) {
    return FloorToInt(static_cast<float>(midAbil) + buff + aks + debuff + deaks);
}

int32_t FinalAbility::Calculator_G(int32_t midAbil, float buffmul, float aksmul, float debuffmul, float deaksmul) {
    const double change =
        static_cast<double>(Calculator_H(midAbil, buffmul, aksmul)) + Calculator_H(midAbil, debuffmul, deaksmul);
    return TruncateToInt(midAbil >= 0 ? midAbil + change : midAbil - change);  // A buff raises a negative value too.
}

int32_t FinalAbility::ATK() const {
    return PointsInBattle(unit, unit.ability.midEnvAbility.ATK(), PatternSys::GetPatternValue_Atk,
                          PatternSys::GetPatternValue_Atk_Down);
}

int32_t FinalAbility::FULL_HP() const {
    return PointsInBattle(unit, unit.ability.midEnvAbility.FULL_HP(), PatternSys::GetPatternValue_Hp,
                          PatternSys::GetPatternValue_Hp_Down);
}

int32_t FinalAbility::ATB_SPEED() const {
    return std::max(1, PointsInBattle(unit, unit.ability.midEnvAbility.ATB_SPEED(), PatternSys::GetPatternValue_Speed,
                                      PatternSys::GetPatternValue_Speed_Down));
}

int32_t FinalAbility::DEF() const {
    const BattleSquadSlot* slot = UnitInBattle::SlotOnItsSide(unit);
    const auto* fixed =
        slot ? UnitInBattle::FindBuff(*slot, SkillPatternInfo::DEF_UP_PLUS_TARGET_DEF_PERCENT) : nullptr;
    if (fixed) return TruncateToInt(fixed->val);

    const int32_t flat = Adjusted(unit.ability.midEnvAbility.DEF(), Calculator_F, slot, PatternSys::GetPatternValue_Def,
                                  PatternSys::GetPatternValue_Def_Down);
    return Adjusted(flat, Calculator_G, slot, PatternSys::GetPatternValue_Def_Mul,
                    PatternSys::GetPatternValue_Def_Down_Mul);
}

int32_t FinalAbility::SHIELD_MAX() const {
    const BattleSquadSlot* slot = UnitInBattle::SlotOnItsSide(unit);
    const BuffInstance* shield = slot ? UnitInBattle::ShieldBuff(*slot) : nullptr;
    if (!shield) return 0;
    const float percent = UnitInBattle::BuffSum(*slot, PatternSys::GetPatternValue_Shield);
    if (percent <= 0) return 0;
    const int32_t basis = TruncateToInt(shield->val);
    return shield->Row().Pattern() == SkillPatternInfo::SHIELD_BY_DAMAGED ? basis : Calculator_H(basis, percent, 0);
}

float FinalAbility::DAMAGE_REDUCE_RATE() const {
    const auto& general = *Game::RSC().general;
    const auto defence = static_cast<float>(DEF());
    const float byDefence =
        defence / (general.Reduceval1 + std::abs(defence) + general.Reduceval2 * static_cast<float>(unit.lv));
    const SlotSums sums = SumsOn(UnitInBattle::SlotOnItsSide(unit), PatternSys::GetPatternValue_Damage_Reduce_Rate);
    return Calculator_E(byDefence, sums.aks + sums.buff + unit.ability.midEnvAbility.DAMAGE_REDUCE_RATE(), 4);
}

float FinalAbility::FINAL_DAMAGE_ATTACK_BY_CAL() const {
    if (!UnitInBattle::SlotOnItsSide(unit)) return 0;
    return PatternSys::GetPatternValue_Final_Damage_Attack_Rate_By_Cal(PatternSys::CALL_TYPE::AWAKENED_CAL, &unit);
}

float FinalAbility::CRITICAL_RATE() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_RATE, PatternSys::GetPatternValue_Critical_Rate, Calculator);
}

float FinalAbility::CRITICAL_EVASION_RATE() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_EVASION_RATE, PatternSys::GetPatternValue_Critical_Evasion_Rate,
                        Calculator);
}

float FinalAbility::CRITICAL_BONUS_RATE() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_BONUS_RATE, PatternSys::GetPatternValue_Critical_Bonus_Rate,
                        Calculator);
}

float FinalAbility::CRITICAL_BONUS_REDUCTION_RATE() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_BONUS_REDUCTION_RATE,
                        PatternSys::GetPatternValue_Critical_Bonus_Reduction_Rate, Calculator);
}

float FinalAbility::HEAL_INCREASE_RATE() const {
    return RateInBattle(unit, &MiddleAbility::HEAL_INCREASE_RATE, PatternSys::GetPatternValue_Heal_Increase_Rate,
                        Calculator);
}

float FinalAbility::ACCURACY_RATE() const {
    return RateInBattle(unit, &MiddleAbility::ACCURACY_RATE, PatternSys::GetPatternValue_Accuracy_Rate, Calculator);
}

float FinalAbility::DODGE_RATE() const {
    return RateInBattle(unit, &MiddleAbility::DODGE_RATE, PatternSys::GetPatternValue_Dodge_Rate, Calculator);
}

float FinalAbility::PENETRATE_RATE() const {
    return RateInBattle(unit, &MiddleAbility::PENETRATE_RATE, PatternSys::GetPatternValue_Penetrate_Rate, Calculator);
}

float FinalAbility::CURE_INCREASE_RATE() const {
    return RateInBattle(unit, &MiddleAbility::CURE_INCREASE_RATE, PatternSys::GetPatternValue_Cure_Increase_Rate,
                        Calculator);
}

float FinalAbility::ACTIVESKILL_VALUE_RATE() const {
    return RateInBattle(unit, &MiddleAbility::ACTIVESKILL_VALUE_RATE,
                        PatternSys::GetPatternValue_ActiveSkill_Value_Rate, Calculator);
}

float FinalAbility::CRITICAL_RATE_FAR() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_RATE_FAR, PatternSys::GetPatternValue_Critical_Rate_By_Far,
                        Calculator_B_Over100);
}

float FinalAbility::CRITICAL_RATE_CLOSE() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_RATE_CLOSE, PatternSys::GetPatternValue_Critical_Rate_By_Close,
                        Calculator_B_Over100);
}

float FinalAbility::CRITICAL_RATE_BY_TURNCOUNT() const {
    return RateInBattle(unit, &MiddleAbility::CRITICAL_RATE_BY_TURNCOUNT,
                        PatternSys::GetPatternValue_Critical_Rate_By_TurnCount, Calculator_B_Over100);
}

float FinalAbility::ACCURACY_RATE_FAR() const {
    return RateInBattle(unit, &MiddleAbility::ACCURACY_RATE_FAR, PatternSys::GetPatternValue_Accuracy_Rate_Far,
                        Calculator_B_Over100);
}

float FinalAbility::ACCURACY_RATE_CLOSE() const {
    return RateInBattle(unit, &MiddleAbility::ACCURACY_RATE_CLOSE, PatternSys::GetPatternValue_Accuracy_Rate_Close,
                        Calculator_B_Over100);
}

float FinalAbility::ACCURACY_RATE_REMAIN_UNIT() const {
    return RateInBattle(unit, &MiddleAbility::ACCURACY_RATE_REMAIN_UNIT,
                        PatternSys::GetPatternValue_Accuracy_Rate_Remain_Unit, Calculator_B_Over100);
}

float FinalAbility::BONUS_ATK_RATE_ONE() const {
    return RateInBattle(unit, &MiddleAbility::BONUS_ATK_RATE_ONE, PatternSys::GetPatternValue_Bonus_Attack_Rate_One,
                        Calculator_B_Over100);
}

float FinalAbility::FINAL_DAMAGE_ATTACK_RATE() const {
    return RateInBattle(unit, &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE,
                        PatternSys::GetPatternValue_Final_Damage_Attack_Rate, Calculator_B_Over100);
}

float FinalAbility::FINAL_DAMAGED_ATTACK_RATE() const {
    return RateInBattle(unit, &MiddleAbility::FINAL_DAMAGED_ATTACK_RATE,
                        PatternSys::GetPatternValue_Final_Damaged_Attack_Rate, Calculator_B_Over100);
}

float FinalAbility::FINAL_DAMAGE_ATTACK_RATE_FAR() const {
    return RateInBattle(unit, &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE_FAR,
                        PatternSys::GetPatternValue_Final_Damage_Attack_Rate_Far, Calculator_B_Over100);
}

float FinalAbility::FINAL_DAMAGE_ATTACK_RATE_CLOSE() const {
    return RateInBattle(unit, &MiddleAbility::FINAL_DAMAGE_ATTACK_RATE_CLOSE,
                        PatternSys::GetPatternValue_Final_Damage_Attack_Rate_Close, Calculator_B_Over100);
}

float FinalAbility::ACTIVESKILL_COOLTIME_RATE() const {
    return RateInBattle(unit, &MiddleAbility::ACTIVESKILL_COOLTIME_RATE,
                        PatternSys::GetPatternValue_ActiveSkill_CoolTime_Rate, Calculator_B_Over100);
}

float FinalAbility::WEAK_DURATION_RATE() const {
    return RateInBattle(unit, &MiddleAbility::WEAK_DURATION_RATE, PatternSys::GetPatternValue_Weak_Duration_Rate,
                        Calculator_B_Over100);
}

float FinalAbility::CONT_DMG_DURATION_RATE() const {
    return RateInBattle(unit, &MiddleAbility::CONT_DMG_DURATION_RATE,
                        PatternSys::GetPatternValue_Cont_Dmg_Duration_Rate, Calculator_B_Over100);
}

float FinalAbility::GROGGY_DURATION_RATE() const {
    return RateInBattle(unit, &MiddleAbility::GROGGY_DURATION_RATE, PatternSys::GetPatternValue_Groggy_Duration_Rate,
                        Calculator_B_Over100);
}

float FinalAbility::WHOLE_DURATION_RATE() const {
    return RateInBattle(unit, &MiddleAbility::WHOLE_DURATION_RATE, PatternSys::GetPatternValue_Whole_Duration_Rate,
                        Calculator_B_Over100);
}

float FinalAbility::DAMAGE_REFLECT_RATE() const {
    return RateInBattle(unit, &MiddleAbility::DAMAGE_REFLECT_RATE, PatternSys::GetPatternValue_Damage_Reflect_Rate,
                        Calculator_B_Over100);
}

float FinalAbility::DAMAGE_BLOCK_BY_HP_RATE() const {
    return RateInBattle(unit, &MiddleAbility::DAMAGE_BLOCK_BY_HP_RATE,
                        PatternSys::GetPatternValue_Damage_Block_By_HP_Rate, Calculator_B_Over100);
}

float FinalAbility::BONUS_ATK_RATE() const {
    return RateInBattle(unit, &MiddleAbility::BONUS_ATK_RATE, PatternSys::GetPatternValue_Bonus_Attack_Rate,
                        Calculator_C);
}

float FinalAbility::COUNTER_RATE() const {
    return RateInBattle(unit, &MiddleAbility::COUNTER_RATE, PatternSys::GetPatternValue_Counter_Rate,
                        Calculator_Limit100);
}

float FinalAbility::FINAL_DAMAGE_DEFENCE_RATE() const {
    return RateInBattle(unit, &MiddleAbility::FINAL_DAMAGE_DEFENCE_RATE,
                        PatternSys::GetPatternValue_Final_Damage_Defence_Rate, Calculator_Limit100);
}

float FinalAbility::GROGGY_DURATION_RATE_UP() const {
    return RateOfEffectsAlone(unit, PatternSys::GetPatternValue_Groggy_Duration_Rate_UP);
}

float FinalAbility::DAMAGE_BLOCK_UNDER_HP() const {
    return RateOfEffectsAlone(unit, PatternSys::GetPatternValue_Damage_Block_Under_HP);
}

}  // namespace gh
