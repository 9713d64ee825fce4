#pragma once

#include <cstdint>

namespace gh {

// The two maps of a guild battle: the player's own bases, and those of the enemy.
enum class GUILD_BATTLE_MAP_TYPE : int32_t { NONE, DEFENCE, ATTACK };

}  // namespace gh
