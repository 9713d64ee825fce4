#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/AbstractDB.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/arena/LeagueTimes.h"

namespace gh {

class User;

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
    void Init() override;

    std::shared_ptr<User> arenaMyInfo;  // None before the arena's state has come.
    std::vector<std::shared_ptr<User>> ArenaVersusList;
    int32_t arenaBattleCountForThisList() const;
    int32_t arenaWinCountForThisList() const;

    int32_t arenaTurnLimit = 0;  // For each wave.

    // --- The league's times

    int32_t arenaDeadLineTime = 0;  // Seconds until the league ends, as of the last reply.
    // UTC seconds. The league is closed from the first until the results are settled.
    int32_t arenaBlockStartTime = 0, arenaLeagueStartTime = 0, arenaAccountFinishTime = 0;
    int32_t league_state_pvp = LeagueTimes::NORMAL;

    // In seconds from now, and below 0 once it has passed.
    int32_t ARENA_BLOCK_START_TIME() const { return LeagueTimes::Until(arenaBlockStartTime); }
    int32_t ARENA_LEAGUE_START_TIME() const { return LeagueTimes::Until(arenaLeagueStartTime); }
    int32_t ARENA_ACCOUNT_FINISH_TIME() const { return LeagueTimes::Until(arenaAccountFinishTime); }

    static bool IsPlayable() { return Instance().Times().IsPlayable(); }
    bool IsForcedRefresh() const { return Times().IsForcedRefresh(); }

    static constexpr int32_t kAllLists = -1;
    std::vector<std::shared_ptr<User>> GetRankerInfo(int32_t serverId, int64_t userId, int32_t lists) const {
        Pending("RankData::GetRankerInfo", serverId, userId, lists);
        return {};
    }

private:
    LeagueTimes Times() const;
    void NotifyViewObserver_UserInfo(NoticeValues values);  // {server id, user ids}
};

}  // namespace gh
