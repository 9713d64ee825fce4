#pragma once

#include <cstdint>
#include <vector>

namespace gh {

// One amount that a unit takes or receives. Hit points change only when the unit's damage display plays it.
//
//     slot.QueueNumber({.degree = heal, .is_positive = true}, caster);
struct BattleDamageInfo {
    int32_t degree = 0;  // The amount.
    bool is_miss = false;
    bool is_critical = false;
    bool is_active_skill = false;
    bool is_positive = false;  // Healing.
    bool is_masic_damage = false;
    bool is_continuous_damage = false;
    bool is_unit_action_damage = false;       // The unit reacts to it, and dies of it.
    bool is_use_death_before_timing = false;  // Awakened skills may answer before it kills.
    bool is_only_hp = false;                  // Passes the shield.
    bool is_only_print = false;               // Shown, never applied.
    bool is_reflect_damage = false;
    bool is_counter_damage = false;
    bool is_normal_attack = false;
    bool is_prev_normal_attacked = false;  // The counter answers a normal attack.
    int32_t target_count = 0;              // Of the action that dealt it.
    int32_t pattern_type = 0;              // Of the pattern entry that made it.

    // Each replaces the whole record.
    void SetDamageOnlyPrint(int32_t amount);
    void SetDamageOnlyHp(int32_t amount, bool magic);

    bool operator==(const BattleDamageInfo&) const = default;
};

using BattleDamageList = std::vector<BattleDamageInfo>;

}  // namespace gh
