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

    static constexpr int32_t BOSSRAID_ALL_OPEN_DAY = SAT;

    static BossRaidInfo& Instance() { return PerRun<BossRaidInfo>(); }

    BossRaidInfo();
    void Init() override;

    // --- The league

    LeagueTimes league;
    static bool IsPlayable() { return Instance().league.IsPlayable(); }
    PLAY_STATE GetPlayState() const;

    // --- The day, by the server's own clock

    static int32_t WeekID();
    // For today's boss. On Saturday he leaves an hour early, and then this is below 0.
    static int32_t RemainBossSeconds();
    static std::string RemainBossTime();  // The same as "05:06:07".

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
    // A boss who has been beaten may be left to auto-repeat. By the weekday; on Saturday the current boss counts.
    static bool HasBeaten(int32_t weekId);
    static bool IsBossRaidAutoBattle(int32_t weekId);  // The same, but tells the player when it is not allowed.

    // --- The rankings

    std::vector<std::shared_ptr<BossRaidUserInfo>> rank_global, rank_friend;
    std::vector<std::shared_ptr<BossRaidUserInfo>> GetRankerInfoByPUID(int64_t platformId) const;

    void NotifyViewObserver_State_Noti();  // The light refresh of the player's standing fills no sub-cache.
};

}  // namespace gh
