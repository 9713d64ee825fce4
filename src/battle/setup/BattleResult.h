#pragma once

#include <cstdint>

#include "battle/setup/BattleResultReward.h"

namespace gh {

// The presentation of a battle's result.
class BattleResult {
public:
    enum class RESULT_ANI_STATE {
        NONE,
        BASE,
        STAR_1,
        STAR_2,
        STAR_3,
        STAR_POINT,
        ITEM,
        REWARD,
        DUNGEON_TUTORIAL,
        END,
        WORLD_BOSS_OPEN,
        WORLD_BOSS_LOOP,
        WORLD_BOSS_REWARD_OPEN,
        WORLD_BOSS_REWARD_OPEN_LOOP,
        WORLD_BOSS_END,
        WORLD_RAID_OPEN,
        WORLD_RAID_LOOP,
        WORLD_RAID_REWARD_OPEN,
        WORLD_RAID_REWARD_OPEN_LOOP,
        WORLD_RAID_END,
        PVP_END,
        EQUIPJEWEL_OPEN,
        EQUIPJEWEL_LOOP,
        EQUIPJEWEL_REWARD_OPEN,
        EQUIPJEWEL_END,
        TOWER_VICTORY_END
    };

    BattleResultReward reward;
    RESULT_ANI_STATE ani_state = RESULT_ANI_STATE::NONE;
    int32_t m_secretUnitRSCID = 0;  // The boss of the secret dungeon that the battle has found.
};

}  // namespace gh
