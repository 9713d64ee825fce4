/*
 * Offers a hero's stats before anything outside its row and growth is added. The object holds no
 * numbers, only a reference to its hero, and each getter calculates afresh. There are three kinds:
 * whole numbers that grow with the hero, rates taken from the row and rounded, and constants that
 * are the same for all heroes.
 */
#pragma once

#include <cstdint>

#include "data/schema/HeroRows.h"

namespace gh {

// Declared only, as a reference is all that this header needs; the methods that look inside the
// hero are in the source file.
class QFUnitInstance;

// The first tier of the stats: what a hero is by its row and its growth.
class BaseAbility {
public:
    // Stores the reference without reading the hero, so it may be called while the hero is still
    // being constructed.
    explicit BaseAbility(const QFUnitInstance& hero) : unit(hero) {}

    int32_t ATK() const;
    int32_t DEF() const;
    int32_t FULL_HP() const;
    int32_t ATB_SPEED() const;
    // At this tier the displayed figures are the same as those used for calculation.
    int32_t ATK_UI() const { return ATK(); }
    int32_t DEF_UI() const { return DEF(); }
    int32_t FULL_HP_UI() const { return FULL_HP(); }

    // These getters depend on the row alone, so level, stars and blessings don't change them. Rate
    // rules take the address of some of them, so their signature, a float from a const method
    // without parameters, has to stay.
    float CRITICAL_RATE() const { return Calculator(Row().critical); }
    float CRITICAL_EVASION_RATE() const { return Calculator(Row().reduce_critical); }
    float CRITICAL_BONUS_RATE() const { return Calculator(Row().critical_bonus); }
    float CRITICAL_BONUS_REDUCTION_RATE() const { return Calculator(Row().reduce_critical_bonus); }
    float ACCURACY_RATE() const { return Calculator(Row().hit); }
    float DODGE_RATE() const { return Calculator(Row().dodge); }
    float PENETRATE_RATE() const { return Calculator(Row().penetrate); }
    float HEAL_INCREASE_RATE() const { return Calculator(Row().heal_increase_rate); }
    float COUNTER_RATE() const { return Calculator(Row().counterattack_chance); }
    float REDUCE_ATTRIBUTE() const { return Calculator(Row().attribute_res); }
    float INCREASE_ATTRIBUTE() const { return Calculator(Row().attribute_up); }
    float REINFORCE_ATTRIBUTE() const { return Calculator(Row().attribute_intension); }
    float TURN_HEAL() const { return Calculator(Row().healing_over_turn); }
    float REDUCE_PENETRATE_RATE() const { return Calculator(Row().penetration_resistance); }
    float DEBUFF_RESISTANCE() const { return Calculator(Row().debuff_resistance); }
    float CRITICAL_RESISTANCE_RATE() const { return Calculator(Row().crihit_resistance); }
    float CRITICAL_DAMAGE_REDUCTION_RATE() const { return Calculator(Row().cdmg_reduction_rate); }

    // No hero has these by nature.
    float CURE_INCREASE_RATE() const { return Unit::cure_increase_rate; }
    // Static members of Unit, not columns of a row, so they skip the rounding and don't depend on
    // the hero.
    float BONUS_ATK_RATE() const { return Unit::bonus_atk_rate; }
    float BONUS_ATK_RATE_ONE() const { return Unit::bonus_atk_rate_one; }
    float ACTIVESKILL_VALUE_RATE() const { return Unit::activeskill_value_rate; }
    float ACTIVESKILL_COOLTIME_RATE() const { return Unit::activeskill_cooltime_rate; }
    float WEAK_DURATION_RATE() const { return Unit::reduce_weak_duration_rate; }
    float CONT_DMG_DURATION_RATE() const { return Unit::reduce_cont_duration_rate; }
    float GROGGY_DURATION_RATE() const { return Unit::reduce_groggy_duration_rate; }
    float WHOLE_DURATION_RATE() const { return Unit::reduce_whole_duration_rate; }
    float DAMAGE_BLOCK_BY_HP_RATE() const { return Unit::damage_block_by_hp_rate; }
    float DAMAGE_REFLECT_RATE() const { return Unit::damage_reflect_rate; }

    // The growth of attack, defence and hit points, from the row's value at level 1 and its gain per level.
    static int32_t ValueCalculator(int32_t unit_lv, int32_t bless_lv, int32_t powerup_lv, int32_t quality_now,
                                   int32_t quality_init, int32_t abil_lv1, float abil_per_lv, bool bLegend);
    // The two overloads differ in their number of arguments: two run the growth formula, one only
    // rounds.
    int32_t Calculator(int32_t abil_lv1, float abil_per_lv) const;  // For this hero.
    static float Calculator(float abil_lv1);                        // A rate, cut to two decimals.

private:
    // Fetched from the hero on each call, so a hero that changes its row is followed at once.
    const Unit& Row() const;

    // Not owned: the hero must outlive this object. Being a reference it can't be pointed at
    // another hero, which also rules out assignment.
    const QFUnitInstance& unit;
};

}  // namespace gh
