#pragma once

#include <cstdint>

#include "battle/hero/stats/BattleRates.h"

namespace gh {

class QFUnitInstance;

// The third tier of the stats, which the battle reads: the middle tier with the buffs and the triggered awakened
// skills on the hero's slot. Without a slot it is the middle tier within this one's limits.
class FinalAbility final : public BattleRates {
public:
    explicit FinalAbility(const QFUnitInstance& hero) : unit(hero) {}

    int32_t ATK() const;
    int32_t DEF() const;
    int32_t FULL_HP() const;
    int32_t ATB_SPEED() const;
    int32_t SHIELD_MAX() const;
    float DAMAGE_REDUCE_RATE() const;  // A share of the damage, not a percentage.

    // --- The rates that only awakened skills give, and only in battle

    float FINAL_DAMAGE_ATTACK_BY_CAL() const;
    float GROGGY_DURATION_RATE_UP() const;
    float DAMAGE_BLOCK_UNDER_HP() const;

    // --- The arithmetic. buff is the sum of the slot's buffs, aks that of its awakened effects.

    static float Calculator(float midAbil, float buff, float aks);
    static float Calculator_B_Over100(float midAbil, float buff, float aks);  // At least 0.
    static float Calculator_Limit100(float midAbil, float buff, float aks);   // At most 100.
    static float Calculator_C(float midAbil, float buff, float aks);          // From 0 to 50.
    static float Calculator_E(float midAbil, float buff, int32_t digit);      // A share with a percentage added.
    // Percentages. The debuffs act on the buffed value.
    static int32_t Calculator_A(int32_t midAbil, float buff, float aks, float debuff, float deaks);
    static int32_t Calculator_F(int32_t midAbil, float buff, float aks, float debuff, float deaks);  // Points.
    // Percentages that all act on the same value.
    static int32_t Calculator_G(int32_t midAbil, float buffmul, float aksmul, float debuffmul, float deaksmul);
    static int32_t Calculator_H(int32_t midAbil, float buff, float aks);  // The points that percentages come to.

private:
    float Rate(const RateRule& rule) const override;

    const QFUnitInstance& unit;
};

}  // namespace gh
