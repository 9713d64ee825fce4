#pragma once

#include <cstdint>

#include <string>
#include "data/AbstractDB.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/worldboss/BossRaidUserInfo.h"

namespace gh {

// The world boss: the player's standing, the week's bosses and the rankings.
class BossRaidInfo : public AbstractDB {
public:
    enum class SubDB { State, MatchBossList, RankTop, RankFriend, Max };

    static BossRaidInfo& Instance() { return PerRun<BossRaidInfo>(); }

    BossRaidInfo();

    static int32_t WeekID() {
        Pending("BossRaidInfo::WeekID");
        return 0;
    }
    // Tells the player when it is not allowed.
    static bool IsBossRaidAutoBattle(int32_t weekId) {
        Pending("BossRaidInfo::IsBossRaidAutoBattle", weekId);
        return false;
    }

    BossRaidUserInfo MyInfo;
    int32_t bossraid_reflesh_time = 0;      // Seconds until the league ends, as of the last reply.
    int32_t bossraid_block_start_time = 0;  // UTC seconds. From then on the league is closed for the tally.
    int32_t RemainBossSeconds() const {
        Pending("BossRaidInfo::RemainBossSeconds");
        return 0;
    }
    static bool IsPlayable() {
        Pending("BossRaidInfo::IsPlayable");
        return false;
    }
    std::string RemainBossTime() const {
        Pending("BossRaidInfo::RemainBossTime");
        return {};
    }
};

}  // namespace gh
