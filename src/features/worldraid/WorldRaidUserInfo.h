#pragma once

#include <cstdint>

#include "core/QFDictionary.h"

namespace gh {

class JSONRef;

// The player's record in the world raid.
struct WorldRaidUserInfo {
    enum REWARD_TYPE : int32_t { kNotChosen, kRival, kFixed };

    static bool IsOpen();  // Whether the player's level has unlocked it.

    int64_t group_id = 0;              // 0 without a group.
    int32_t reward_type = kNotChosen;  // How the place within the group is paid.
    bool isAttend = false;
    bool isReward = false;  // For the last raid; it waits to be collected.

    // --- The last battle. The ranks and scores before it are those within the group.
    int32_t cleard_wave = 0, battle_score = 0, best_score = 0;
    int32_t before_rank = 0, before_score = 0, before_best_score = 0;

    // --- The battles, of which there are so many a week and a day
    int32_t battle_count_sum = 0, battle_count = 0;
    int32_t raid_battle_count_max_today = 0;
    int32_t raid_week_today = 0;  // The day of the raid's week.

    QFDictionary<int32_t, int32_t> MissionState;  // The waves whose missions are cleared, by their ids.

    void SetJsonToData(JSONRef json);   // From a reply that tells all.
    void SetMemberInfo(JSONRef block);  // Only its "raid_member_info".

    bool IsJoin() const { return isAttend && group_id > 0 && IsOpen(); }
    int32_t RemainBossCount() const;  // Of this week.
    int32_t BattlCount() const;       // The battles that are left now.
    int32_t MyRank() const;           // Within the group; 0 before it is known.
    int32_t MyScore() const;

    void Fields(auto&& f) {
        f("group_id", group_id), f("reward_type", reward_type);
        f("battle_count_sum", battle_count_sum), f("battle_count", battle_count), f("best_score", best_score);
    }
};

}  // namespace gh
