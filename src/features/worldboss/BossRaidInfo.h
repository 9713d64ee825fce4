#pragma once

#include <cstdint>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The world boss: the player's standing, the week's bosses and the rankings.
class BossRaidInfo : public AbstractDB {
public:
    enum class SubDB { State, MatchBossList, RankTop, RankFriend, Max };

    static BossRaidInfo& Instance() { return PerRun<BossRaidInfo>(); }

    BossRaidInfo();

    int32_t bossraid_reflesh_time = 0;      // Seconds until the league ends, as of the last reply.
    int32_t bossraid_block_start_time = 0;  // UTC seconds. From then on the league is closed for the tally.
};

}  // namespace gh
