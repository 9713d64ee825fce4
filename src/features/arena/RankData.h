#pragma once

#include <cstdint>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// The arena: the player's standing, the opponents and the rankings.
class RankData : public AbstractDB {
public:
    enum class SubDB {
        State,
        MatchingList,
        MatchingLogList,
        RankTop,
        RankFriend,
        RankPrevTop,
        UserInfo,
        RankInfo,
        Max
    };

    static RankData& Instance() { return PerRun<RankData>(); }

    RankData();

    int32_t arenaTurnLimit = 0;       // For each wave.
    int32_t arenaDeadLineTime = 0;    // Seconds until the league ends, as of the last reply.
    int32_t arenaBlockStartTime = 0;  // UTC seconds. From then on the league is closed for the tally.

private:
    void NotifyViewObserver_UserInfo(NoticeValues values);  // {server id, user ids}
};

}  // namespace gh
