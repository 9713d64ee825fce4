/*
 * Works out the percentages for an attack or heal between two heroes: the chance to hit, the
 * chance of a critical and the bonus a critical brings. Each chance adds up this hero's
 * battlefield rates, weighted by distance and by counts such as opponents left, takes off one rate
 * of the opponent, and is then brought into range by a shared helper. Stats are read one by one
 * into locals because a reading can draw a random number, and C++ does not fix the order in which
 * the operands of a sum are evaluated.
 */
#include "battle/hero/stats/UnitAbility.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilNumber.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Error.h"

namespace gh {
namespace {

// At distance 2 a far rate counts twice and a close rate 6 - 2 = 4 times.
constexpr float kFarthestPlusOne = 6;  // Distances run from 1 to 5; nearness runs the other way.
constexpr float kCounterCriticalBonus = 50;

// Tests the own slot as well, though only the other one is used here, because the callers
// dereference both right after.
const QFUnitInstance& OpponentIn(const BattleSquadSlot* own, const BattleSquadSlot* other) {
    const QFUnitInstance* opponent = own && other ? other->Unit() : nullptr;
    if (!opponent) throw NullReferenceError("A chance needs two slots and an opponent");
    return *opponent;
}

// A sum of 104.2 becomes 100 and one of -3 becomes 0.
float AsChance(float percent) {
    return Util::Round(std::clamp(percent, 0.f, 100.f), 2);
}

}  // namespace

// Three levels above the opponent and one quality step below add 3 - 1 = 2 points to the constant.
// The result is not clamped here.
int32_t UnitAbility::GetBaseAccuracyRate(const QFUnitInstance& other_unit) const {
    return Game::RSC().general->bal_const_init_accuracy_1 + unit.lv - other_unit.lv + unit.quality_now -
           other_unit.quality_now;
}

float UnitAbility::GetAccuracyRate(const BattleSquadSlot* atk_slot, const BattleSquadSlot* def_slot,
                                   float accuracyRateByPattern) const {
    const QFUnitInstance& defender = OpponentIn(atk_slot, def_slot);
    const auto distance = static_cast<float>(atk_slot->GetDistance(*def_slot));
    const auto opponents = static_cast<float>(atk_slot->GetRemainEnemy(*atk_slot));

    const float far = fEnvAbility.ACCURACY_RATE_FAR();
    const float close = fEnvAbility.ACCURACY_RATE_CLOSE();
    const float perOpponent = fEnvAbility.ACCURACY_RATE_REMAIN_UNIT();
    const float accuracy = fEnvAbility.ACCURACY_RATE();
    const float dodge = defender.ability.fEnvAbility.DODGE_RATE();
    const auto base = static_cast<float>(GetBaseAccuracyRate(defender));
    return AsChance(far * distance + base + close * (kFarthestPlusOne - distance) + accuracy + accuracyRateByPattern +
                    perOpponent * opponents - dodge);
}

float UnitAbility::GetFinalCriticalRate(const BattleSquadSlot* this_slot, const BattleSquadSlot* other_slot,
                                        bool bCounter) const {
    const QFUnitInstance& target = OpponentIn(this_slot, other_slot);
    const auto distance = static_cast<float>(this_slot->GetDistance(*other_slot));

    const float far = fEnvAbility.CRITICAL_RATE_FAR();
    const float close = fEnvAbility.CRITICAL_RATE_CLOSE();
    const float critical = fEnvAbility.CRITICAL_RATE();
    const float perTurn = fEnvAbility.CRITICAL_RATE_BY_TURNCOUNT();
    const auto savedTurns =
        static_cast<float>(this_slot->awakenedSkillDish.GetBattleInfo().SAVE_TURNCOUNT_FOR_CRITICAL);
    const float evasion = target.ability.fEnvAbility.CRITICAL_EVASION_RATE();
    return AsChance(far * distance + close * (kFarthestPlusOne - distance) + critical + perTurn * savedTurns +
                    (bCounter ? kCounterCriticalBonus : 0) - evasion);
}

// No opponent takes part, so nothing is subtracted, and the rate is rounded without being clamped.
float UnitAbility::FinalCriticalHealRate() const {
    return Util::Round(fEnvAbility.CRITICAL_RATE(), 2);
}

// The difference may be negative: a bonus of 50 against a reduction of 70 gives -20.
float UnitAbility::FinalCriticalDamageBonusPercent(const QFUnitInstance& other_unit) const {
    const float bonus = fEnvAbility.CRITICAL_BONUS_RATE();
    return bonus - other_unit.ability.fEnvAbility.CRITICAL_BONUS_REDUCTION_RATE();
}

}  // namespace gh
