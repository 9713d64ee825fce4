/*
 * Fills a damage record for two special cases by assigning a whole new value, so flags not named
 * here fall back to their defaults.
 */
#include "battle/squads/BattleDamageInfo.h"

namespace gh {

void BattleDamageInfo::SetDamageOnlyPrint(int32_t amount) {
    *this = {.degree = amount, .is_positive = true, .is_use_death_before_timing = true, .is_only_print = true};
}

void BattleDamageInfo::SetDamageOnlyHp(int32_t amount, bool magic) {
    *this = {.degree = amount,
             .is_active_skill = true,
             .is_masic_damage = magic,
             .is_unit_action_damage = true,
             .is_use_death_before_timing = true,
             .is_only_hp = true};
}

}  // namespace gh
