/*
 * Works out the stats that the battle reads. The usual path takes the middle tier's value from the
 * hero, finds the hero's slot on the battlefield by id, sums the matching patterns over the slot's
 * buffs and its awakened effects, and hands all of it to one of the calculators. Nothing is stored
 * here, so a changed buff shows in the next call, and each call pays for the lookup again. The
 * calculators are static and know nothing of heroes or slots.
 */
#include "battle/hero/stats/FinalAbility.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/stats/RateRule.h"
#include "battle/loop/BattleQueries.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/SaturatingAdd.h"
#include "core/UtilNumber.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"

namespace gh {
namespace {

const BattleSquadSlot* SlotOnField(const QFUnitInstance& hero) {
    return BattleQueries::SearchSlotOnBattlefield(hero.id);
}

struct SlotSums {
    float buff = 0, aks = 0;
};

// Without a slot both sums are zero, so the calculators still run and still apply their limits to
// the middle value.
SlotSums SumsOn(const BattleSquadSlot* slot, const PatternSum& sum) {
    if (!slot) return {};
    const float buff = slot->buffDish.Sum(sum);
    return {buff, slot->awakenedSkillDish.Sum(sum)};
}

// Applies one of the calculators for points to a stat's sums of rises and of falls.
int32_t Adjusted(int32_t value, int32_t (*calculate)(int32_t, float, float, float, float), const BattleSquadSlot* slot,
                 const PatternSum& rises, const PatternSum& falls) {
    // The calculators add both pairs, so a fall lowers the stat only if its sum is negative.
    const SlotSums up = SumsOn(slot, rises);
    const SlotSums down = SumsOn(slot, falls);
    return calculate(value, up.buff, up.aks, down.buff, down.aks);
}

int32_t PointsInBattle(const QFUnitInstance& hero, int32_t middle, const PatternSum& rises, const PatternSum& falls) {
    return Adjusted(middle, FinalAbility::Calculator_A, SlotOnField(hero), rises, falls);
}

// Takes neither a middle value nor the slot's buffs: the awakened effects are the whole rate, and
// a negative sum comes out as 0.
float RateOfEffectsAlone(const QFUnitInstance& hero, const PatternSum& sum) {
    const BattleSquadSlot* slot = SlotOnField(hero);
    return FinalAbility::Calculator_B_Over100(0, 0, slot ? slot->awakenedSkillDish.Sum(sum) : 0);
}

}  // namespace

float FinalAbility::Calculator(float midAbil, float buff, float aks) {
    return Util::Round(midAbil + buff + aks, 2);
}

// There is no upper limit: 95 + 20 stays 115. The limit is applied after the rounding.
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

// Rounds down, which favours neither sign: 15 percent of 101 is 15 points, but -15 percent is -16.
int32_t FinalAbility::Calculator_H(int32_t midAbil, float buff, float aks) {
    return FloorToInt((buff + aks) / 100 * static_cast<float>(midAbil));
}

// With 1000 points, a 20 percent buff and a -10 percent debuff, the buff gives 1200 and the debuff
// then takes 120, which leaves 1080. The additions stop at the integer limits instead of wrapping
// round.
int32_t FinalAbility::Calculator_A(int32_t midAbil, float buff, float aks, float debuff, float deaks) {
    const int32_t buffed = SaturatingAdd(midAbil, Calculator_H(midAbil, buff, aks));
    return SaturatingAdd(buffed, Calculator_H(buffed, debuff, deaks));
}

// All four sums join before the one rounding, so two halves still make a whole point.
int32_t FinalAbility::Calculator_F(int32_t midAbil, float buff, float aks, float debuff, float deaks) {
    return FloorToInt(static_cast<float>(midAbil) + buff + aks + debuff + deaks);
}

// With 1000 points, 20 percent up and 10 percent down, the changes are 200 and -100, so the result
// is 1100, where Calculator_A gives 1080.
int32_t FinalAbility::Calculator_G(int32_t midAbil, float buffmul, float aksmul, float debuffmul, float deaksmul) {
    // The sum is made in double, as two large changes could overflow an int32_t.
    const double change =
        static_cast<double>(Calculator_H(midAbil, buffmul, aksmul)) + Calculator_H(midAbil, debuffmul, deaksmul);
    // For -100 and a 20 percent buff the change is -20; subtracting it gives -80.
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

// The floor of 1 holds with or without a slot, however strong the slowing effects are.
int32_t FinalAbility::ATB_SPEED() const {
    return std::max(1, PointsInBattle(unit, unit.ability.midEnvAbility.ATB_SPEED(), PatternSys::GetPatternValue_Speed,
                                      PatternSys::GetPatternValue_Speed_Down));
}

int32_t FinalAbility::DEF() const {
    const BattleSquadSlot* slot = SlotOnField(unit);
    // While this buff is on the slot, its value is the whole defence: the middle tier and the
    // other defence effects are not read.
    const auto* fixed = slot ? slot->buffDish.GetBuff(SkillPatternInfo::DEF_UP_PLUS_TARGET_DEF_PERCENT) : nullptr;
    if (fixed) return TruncateToInt(fixed->val);

    // Points come before percentages, so the percentages act on them too: 500 with 100 points and
    // 20 percent gives 720, while the other order would give 700.
    const int32_t flat = Adjusted(unit.ability.midEnvAbility.DEF(), Calculator_F, slot, PatternSys::GetPatternValue_Def,
                                  PatternSys::GetPatternValue_Def_Down);
    return Adjusted(flat, Calculator_G, slot, PatternSys::GetPatternValue_Def_Mul,
                    PatternSys::GetPatternValue_Def_Down_Mul);
}

int32_t FinalAbility::SHIELD_MAX() const {
    const BattleSquadSlot* slot = SlotOnField(unit);
    const BuffInstance* shield = slot ? slot->buffDish.GetBuffTypeShield() : nullptr;
    if (!shield) return 0;
    // The percentage is summed over the buffs, but the basis below comes from the one shield buff
    // found above.
    const float percent = slot->buffDish.Sum(PatternSys::GetPatternValue_Shield);
    if (percent <= 0) return 0;
    const int32_t basis = TruncateToInt(shield->val);
    // A shield of this pattern holds its points directly. For others the value is a basis: 20000
    // at 25 percent gives 5000.
    return shield->Row().Pattern() == SkillPatternInfo::SHIELD_BY_DAMAGED ? basis : Calculator_H(basis, percent, 0);
}

float FinalAbility::DAMAGE_REDUCE_RATE() const {
    const auto& general = *Game::RSC().general;
    const auto defence = static_cast<float>(DEF());
    // The absolute value keeps a negative defence from shrinking the divisor; the sign survives in
    // the numerator, so such a defence yields a negative share.
    const float byDefence =
        defence / (general.Reduceval1 + std::abs(defence) + general.Reduceval2 * static_cast<float>(unit.lv));
    const SlotSums sums = SumsOn(SlotOnField(unit), PatternSys::GetPatternValue_Damage_Reduce_Rate);
    // The three sums are percentages, which Calculator_E divides by 100: a share of 0.4 from
    // defence and sums of 10 make 0.5.
    return Calculator_E(byDefence, sums.aks + sums.buff + unit.ability.midEnvAbility.DAMAGE_REDUCE_RATE(), 4);
}

float FinalAbility::Rate(const RateRule& rule) const {
    // This is private in MiddleAbility and open to this class only through the friend declaration
    // there.
    const float middle = unit.ability.midEnvAbility.Rate(rule);
    const auto [buff, aks] = SumsOn(SlotOnField(unit), *rule.patterns);
    switch (rule.inBattle) {
        case RateRule::Limit::AtLeast0: return Calculator_B_Over100(middle, buff, aks);
        case RateRule::Limit::AtMost100: return Calculator_Limit100(middle, buff, aks);
        case RateRule::Limit::From0To50: return Calculator_C(middle, buff, aks);
        // Falls through to the plain sum, as would a new limit that has no case here.
        case RateRule::Limit::None: break;
    }
    return Calculator(middle, buff, aks);
}

// The result is passed on without rounding or limits, and a hero off the field has none.
float FinalAbility::FINAL_DAMAGE_ATTACK_BY_CAL() const {
    if (!SlotOnField(unit)) return 0;
    return PatternSys::GetPatternValue_Final_Damage_Attack_Rate_By_Cal(PatternSys::CALL_TYPE::AWAKENED_CAL, &unit);
}

float FinalAbility::GROGGY_DURATION_RATE_UP() const {
    return RateOfEffectsAlone(unit, PatternSys::GetPatternValue_Groggy_Duration_Rate_UP);
}

float FinalAbility::DAMAGE_BLOCK_UNDER_HP() const {
    return RateOfEffectsAlone(unit, PatternSys::GetPatternValue_Damage_Block_Under_HP);
}

}  // namespace gh
