#pragma once

#include <cstdint>

#include "battle/hero/stats/BaseAbility.h"
#include "battle/hero/stats/FinalAbility.h"
#include "battle/hero/stats/MiddleAbility.h"

namespace gh {

class BattleSquadSlot;
class QFUnitInstance;

// The stats of one hero, in three tiers that build on each other. Rates are in percent.
// Reading a stat of the upper two can draw a random number: never keep one, and never read two in one expression.
class UnitAbility {
public:
    using Base = BaseAbility;
    using MiddleEnvironment = MiddleAbility;
    using FinalEnvironment = FinalAbility;

    explicit UnitAbility(const QFUnitInstance& hero)
        : baseAbility(hero), midEnvAbility(hero), fEnvAbility(hero), unit(hero) {}

    Base baseAbility;                 // The hero alone.
    MiddleEnvironment midEnvAbility;  // With all that it carries.
    FinalEnvironment fEnvAbility;     // On the battlefield.

    int32_t GetBaseAccuracyRate(const QFUnitInstance& other_unit) const;
    // The chances of this hero, from 0 to 100. A slot that is none raises a NullReferenceError.
    float GetAccuracyRate(const BattleSquadSlot* atk_slot, const BattleSquadSlot* def_slot,
                          float accuracyRateByPattern) const;
    float GetFinalCriticalRate(const BattleSquadSlot* this_slot, const BattleSquadSlot* other_slot,
                               bool bCounter) const;
    float FinalCriticalHealRate() const;
    float FinalCriticalDamageBonusPercent(const QFUnitInstance& other_unit) const;
    float FinalCriticalHealBonusPercent() const { return fEnvAbility.CRITICAL_BONUS_RATE(); }

private:
    const QFUnitInstance& unit;
};

}  // namespace gh
