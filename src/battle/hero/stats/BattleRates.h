#pragma once

namespace gh {

struct RateRule;

// The rates that a battle can change, in percent. Both upper tiers have them, and each works them out in its own way
// from one rule a rate.
class BattleRates {
public:
    // --- Those that gear can raise

    float CRITICAL_RATE() const;
    float CRITICAL_EVASION_RATE() const;
    float CRITICAL_BONUS_RATE() const;
    float CRITICAL_BONUS_REDUCTION_RATE() const;
    float HEAL_INCREASE_RATE() const;
    float ACCURACY_RATE() const;
    float DODGE_RATE() const;
    float PENETRATE_RATE() const;
    float COUNTER_RATE() const;

    // --- Those that come from skills alone

    float CURE_INCREASE_RATE() const;
    float ACTIVESKILL_VALUE_RATE() const;
    float CRITICAL_RATE_FAR() const;
    float CRITICAL_RATE_CLOSE() const;
    float CRITICAL_RATE_BY_TURNCOUNT() const;
    float ACCURACY_RATE_FAR() const;
    float ACCURACY_RATE_CLOSE() const;
    float ACCURACY_RATE_REMAIN_UNIT() const;
    float BONUS_ATK_RATE_ONE() const;
    float FINAL_DAMAGE_ATTACK_RATE() const;
    float FINAL_DAMAGED_ATTACK_RATE() const;
    float FINAL_DAMAGE_ATTACK_RATE_FAR() const;
    float FINAL_DAMAGE_ATTACK_RATE_CLOSE() const;
    float ACTIVESKILL_COOLTIME_RATE() const;
    float WEAK_DURATION_RATE() const;
    float CONT_DMG_DURATION_RATE() const;
    float GROGGY_DURATION_RATE() const;
    float WHOLE_DURATION_RATE() const;
    float DAMAGE_REFLECT_RATE() const;
    float DAMAGE_BLOCK_BY_HP_RATE() const;
    float BONUS_ATK_RATE() const;
    float FINAL_DAMAGE_DEFENCE_RATE() const;

protected:
    ~BattleRates() = default;

private:
    virtual float Rate(const RateRule& rule) const = 0;
};

}  // namespace gh
