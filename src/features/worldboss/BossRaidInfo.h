#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/arena/LeagueTimes.h"
#include "features/worldboss/BossRaidItem.h"
#include "features/worldboss/BossRaidUserInfo.h"

namespace gh {

// The world boss: the league's times, the player's standing, the week's bosses and the rankings.
class BossRaidInfo : public AbstractDB {
public:
    enum class SubDB { State, MatchBossList, RankTop, RankFriend, Max };
    enum WEEK_INDEX : int32_t { SUN, MON, TUES, WED, THUR, FRI, SAT };
    enum class PLAY_STATE { ACCOUNT_WAIT, IN_ACCOUNT, LEAGUE_WAIT, IN_LEAGUE };
    using SERVER_STATE = LeagueTimes::SERVER_STATE;

    static constexpr int32_t BOSSRAID_ALL_OPEN_DAY = SAT;

    static BossRaidInfo& Instance() { return PerRun<BossRaidInfo>(); }

    BossRaidInfo();
    void Init() override;

    // --- The league

    int32_t bossraid_reflesh_time = 0;  // Seconds until the league ends, as of the last reply.
    // UTC seconds. The league is closed from the first until the results are settled.
    int32_t bossraid_block_start_time = 0, bossraid_league_start_time = 0, bossraid_account_finish_time = 0;
    int32_t league_state_boss = LeagueTimes::NORMAL;

    // In seconds from now, and below 0 once it has passed.
    int32_t BOSSRAID_BLOCK_START_TIME() const { return LeagueTimes::Until(bossraid_block_start_time); }
    int32_t BOSSRAID_LEAGUE_START_TIME() const { return LeagueTimes::Until(bossraid_league_start_time); }
    int32_t BOSSRAID_ACCOUNT_FINISH_TIME() const { return LeagueTimes::Until(bossraid_account_finish_time); }

    static bool IsPlayable() { return Instance().Times().IsPlayable(); }
    void SetTimes(JSONRef json, const std::string& suffix);  // Of the keys.
    bool IsForcedRefresh() const { return Times().IsForcedRefresh(); }
    PLAY_STATE GetPlayState() const;

    // --- The day, by the server's own clock

    static int32_t WeekID();
    static int32_t
    RemainBossSeconds();  // For today's boss. On Saturday it ends an hour early, and then this is below 0.
    static std::string RemainBossTime();  // The same as "05:06:07".
    static std::string TimeUntilMidnight();

    // --- The player

    BossRaidUserInfo MyInfo;
    static void SetTries(JSONRef json);                      // From "try_count", those used today, and "try_count_max".
    bool brank_reward = false;                               // The last league's reward waits.
    int32_t rank_reward_type = 0, rank_reward_quantity = 0;  // The one that was collected last.

    // --- The bosses

    std::vector<std::shared_ptr<BossRaidItem>> raid_list;
    std::shared_ptr<BossRaidItem> GetRaidItem(int32_t index) const;
    void SetRaidItem(int32_t index, int32_t state, int32_t highScore, int32_t bestHighScore, int32_t startWave);
    static int32_t BossRscID(int32_t index);
    // By the weekday; on Saturday that of the current boss counts. Tells the player when it is not allowed.
    static bool IsBossRaidAutoBattle(int32_t weekId);

    // --- The rankings

    std::vector<std::shared_ptr<BossRaidUserInfo>> rank_global, rank_friend;
    std::vector<std::shared_ptr<BossRaidUserInfo>> GetRankerInfoByPUID(int64_t platformId) const;

    void NotifyViewObserver_State_Noti();  // The light refresh of the player's standing fills no sub-cache.

private:
    LeagueTimes Times() const;
};

}  // namespace gh
