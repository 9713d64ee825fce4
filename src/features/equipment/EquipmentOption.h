#pragma once

#include <cstdint>
#include <string_view>

#include "features/chat/CommonChat.h"

namespace gh {

// One stat bonus of a piece of equipment, a jewel or a card.
struct EquipmentOption {
    enum class OPTION_ATTRIBUTE : int32_t { NONE = 0, FIRE = 1, WATER = 2, WOOD = 3, LIGHT = 4, DARK = 5 };

    enum class OPTION_FUNCTION_TYPE : int32_t {
        NONE = 0,
        ATK = 1,
        DEF = 2,
        HP = 3,
        SPEED = 4,
        CRITICAL = 5,
        CRITICAL_BONUS = 6,
        PENETRATION = 7,
        HIT = 8,
        DODGE = 9,
        CRITICAL_EVASION = 10,
        CRITICAL_BONUS_REDUCTION = 11,
        REDUCE_ATTRIBUTE = 12,
        INCREASE_HEAL = 13,
        INCREASE_ATTRIBUTE = 14,
        WAVE_HEAL = 15,
        FIRE_ATTACK = 16,
        WATER_ATTACK = 17,
        WOOD_ATTACK = 18,
        LIGHT_ATTACK = 19,
        DARK_ATTACK = 20,
        ATK_PER = 21,
        DEF_PER = 22,
        HP_PER = 23,
        SPEED_PER = 24,
        WAVE_HEAL_PER = 25,
        CRITICAL_RESISTANCE = 26,
        CRITICAL_DAMAGE_REDUCTION = 27,
        REINFORCE_ATTRIBUTE = 28,
        TURN_HEAL = 29,
        REDUCE_PENETRATE = 30,
        COUNTER = 31,
        DEBUFF_RESISTANCE = 32,
        EXTRA_SKILL_1_RATE = 100,
        EXTRA_SKILL_2_RATE = 101,
    };

    OPTION_ATTRIBUTE attribute = OPTION_ATTRIBUTE::NONE;  // The heroes for whom it works; NONE for all.
    OPTION_FUNCTION_TYPE type = OPTION_FUNCTION_TYPE::NONE;
    float value = 0;

    // A flat type and its twin in percent share one key. Empty for a type that has no name.
    static std::string_view GetOptionFunctionTypeTextID(OPTION_FUNCTION_TYPE type);
    static bool IsOptionTypePercent(OPTION_FUNCTION_TYPE type);

    // The attribute does not travel with these.
    static EquipmentOption FromChat(const CommonChat::EquipmentOption& record);
    CommonChat::EquipmentOption ToChat() const;

    void Init() { *this = {}; }
    bool operator==(const EquipmentOption&) const = default;
};

}  // namespace gh
