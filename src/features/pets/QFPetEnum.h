#pragma once

#include <cstdint>

#include "battle/hero/stats/StatUtil.h"

namespace gh {

// The numbers by which the static data and the server describe pets.
struct QFPetEnum {
    enum class PET_RARITY : int32_t { ALL, HIGH, RARE, LEGEND, GOD, MAX };  // ALL is no filter.
    enum class PET_PURPOSE : int32_t { NONE, USER, ENEMY, MAX };
    enum class PET_ATTRIBUTE : int32_t { NONE, FIRE, WATER, WOOD, LIGHT, DARK, ALL, MAX };
    enum class PET_CLASS : int32_t {
        NONE,
        DEFENCE,
        ATTACK,
        SUPPORT,
        DEFENCE_ATTACK,
        DEFENCE_SUPPORT,
        ATTACK_SUPPROT,
        ALL,
        MAX
    };
    using PET_OPTION_TYPE = StatUtil::STAT_OPTION_TYPE;
};

}  // namespace gh
