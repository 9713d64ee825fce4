#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gh {

class QFUnitInstance;

// The stat options of costumes, pets and the battle power table. Gear gives the same numbers to the same stats.
class StatUtil {
public:
    enum class STAT_OPTION_TYPE : int32_t {
        NONE = 0,
        ATTACK_PLUS = 1,
        DEFENCE_PLUS = 2,
        HP_PLUS = 3,
        SPEED_PLUS = 4,
        CRITICAL_RATE_RATE = 5,
        CRITICAL_DAMAGE_RATE = 6,
        PENETRATE_RATE_RATE = 7,
        ACCURACY_RATE_RATE = 8,
        DODGE_RATE = 9,
        CRITICAL_DODGE_RATE = 10,
        CRITICAL_DEFENCE_RATE = 11,
        REDUCE_ATTRIBUTE_RATE = 12,
        HEAL_INCREASE_PLUS = 13,
        INCREASE_ATTRIBUTE_RATE = 14,
        WAVE_HEAL_PLUS = 15,
        FIRE_ATTACK_PLUS = 16,
        WATER_ATTACK_PLUS = 17,
        WOOD_ATTACK_PLUS = 18,
        LIGHT_ATTACK_PLUS = 19,
        DARK_ATTACK_PLUS = 20,
        ATTACK_RATE = 21,
        DEFENCE_RATE = 22,
        HP_RATE = 23,
        SPEED_RATE = 24,
        WAVE_HEAL_RATE = 25,
        CRITICAL_DAMAGE_DEFENCE_RATE = 26,
        CRITICAL_DAMAGE_REDUCE_RATE = 27,
        PROPERTI_INCREASE_RATE = 28,
        TURN_TO_HEAL_PLUS = 29,
        PENETRATE_REDUCE_RATE = 30,
        COUNTER_ATTACK_RATE = 31,
        DEBUFF_REDUCE_RATE = 32,
    };

    // What an option adds to the hero's stat: its value, or for a percent option that share of the base stat.
    static float GetValue(const QFUnitInstance* unit, STAT_OPTION_TYPE type, int32_t value);
    static float GetPerValue(const QFUnitInstance* unit, STAT_OPTION_TYPE type, float value);

    // The option that raises the same stat by a share of its base value, or NONE.
    static STAT_OPTION_TYPE PercentOptionOf(STAT_OPTION_TYPE flat);
    // The base stat that a percent option refers to; 0 for any other option.
    static int32_t BaseValueOf(const QFUnitInstance& unit, STAT_OPTION_TYPE percent);
    static float PercentOf(int32_t baseValue, float percent);  // Rounded down to whole points.

    static std::string GetOptionText(STAT_OPTION_TYPE type);
    // "+12" or "+12%". A hide text stands in the place of the number.
    static std::string GetOptionValueText(STAT_OPTION_TYPE type, int32_t value, std::string_view hideText = {});
};

}  // namespace gh
