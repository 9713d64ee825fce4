#pragma once

#include <cstdint>
#include <string>

#include "engine/text/JSONRecord.h"

namespace gh {

// The periods of the world raid: a week of battles, after which the results are counted, rewards are paid and new
// groups are formed. Remaining times are seconds, never negative.
class WorldRaidTimeDB {
public:
    enum class WORLD_RAID_STATE { NONE, WAIT, IN_LEAGUE, BLOCK, EMERGENCY, REWARD, INIT };

    void SetJsonToData(JSONRef json);  // The schedule, which comes with the player's state.

    WORLD_RAID_STATE State() const;        // By the clock, unless the server has closed the raid.
    WORLD_RAID_STATE ServerState() const;  // As the last reply told it.
    // Whether the server must be asked again before a screen opens.
    bool IsRefreshTime() const;

    int64_t LeagueStartTime() const { return schedule_.leagueStart; }
    int32_t LeagueEndRemainTime() const;
    int32_t RewardEndRemainTime() const;
    int32_t AccountEndRemainTime() const;
    int32_t RaidInitEndRemainTime() const;
    int32_t NextInitRemainTime() const;  // Until there are new battles; 0 outside the league.
    std::string RemainTime() const;      // In words, by the state.

    bool IsNoticeWorldRaidOpen() const;  // Whether the player is still to be told of this league.
    void KeepNoticed() const;            // The player has been told, or has found it alone.

private:
    enum class WORLD_RAID_SERVER_STATE {
        NONE,
        ACCOUNT_INIT,
        ACCOUNT_INIT_COMPLETED,
        BATTLE,
        ACCOUNT,
        ACCOUNT_COMPLETED,
        REWARD,
        EMERGENCY,
        IN_ACTIVE
    };

    // In the server's zone; -1 for a text that is no date.
    struct Schedule {
        int64_t leagueStart = 0, leagueEnd = 0;
        int64_t accountEnd = 0;
        int64_t rewardStart = 0, rewardEnd = 0;
        int64_t initStart = 0, initEnd = 0;
        int64_t nextInit = 0;
        WORLD_RAID_SERVER_STATE serverState = WORLD_RAID_SERVER_STATE::NONE;

        void Fields(auto&& f) {
            f("raid_battle_start", AsDate(leagueStart)), f("raid_battle_finish", AsDate(leagueEnd));
            f("raid_account_finish", AsDate(accountEnd));
            f("raid_reward_start", AsDate(rewardStart)), f("raid_reward_finish", AsDate(rewardEnd));
            f("raid_init_start", AsDate(initStart)), f("raid_init_finish", AsDate(initEnd));
            f("server_time_raid_next_init", AsDate(nextInit)), f("raid_schedule_state", serverState);
        }
    };

    Schedule schedule_;
    WORLD_RAID_STATE stateAtReply_ = WORLD_RAID_STATE::NONE;
};

}  // namespace gh
