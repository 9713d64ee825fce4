#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// The player's record in the world raid.
struct WorldRaidUserInfo {
    static bool IsOpen();  // Whether the player's level has unlocked it.
    int32_t RemainBossCount() const {
        Pending("WorldRaidUserInfo::RemainBossCount");
        return 0;
    }

    int64_t group_id = 0;  // 0 without a group.
    bool isAttend = false;
    int32_t cleard_wave = 0, battle_score = 0, best_score = 0;
    int32_t before_rank = 0, before_score = 0, before_best_score = 0;  // Before the last battle.
    int32_t raid_battle_count_max_today = 0;

    int32_t MyRank() const {  // Within the group.
        Pending("WorldRaidUserInfo::MyRank");
        return 0;
    }
    int32_t BattlCount() const {  // The battles that are left.
        Pending("WorldRaidUserInfo::BattlCount");
        return 0;
    }
    bool IsJoin() const {
        Pending("WorldRaidUserInfo::IsJoin");
        return false;
    }
};

}  // namespace gh
