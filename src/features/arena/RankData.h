#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/AbstractDB.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

class User;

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

    std::shared_ptr<User> arenaMyInfo;  // None before the arena's state has come.
    std::vector<std::shared_ptr<User>> ArenaVersusList;
    int32_t arenaBattleCountForThisList() const;
    int32_t arenaWinCountForThisList() const;

    int32_t arenaTurnLimit = 0;       // For each wave.
    int32_t arenaDeadLineTime = 0;    // Seconds until the league ends, as of the last reply.
    int32_t arenaBlockStartTime = 0;  // UTC seconds. From then on the league is closed for the tally.
    bool IsForcedRefresh() const {
        Pending("RankData::IsForcedRefresh");
        return false;
    }
    int64_t ARENA_ACCOUNT_FINISH_TIME() const {
        Pending("RankData::ARENA_ACCOUNT_FINISH_TIME");
        return 0;
    }

    static constexpr int32_t kAllLists = -1;
    std::vector<std::shared_ptr<User>> GetRankerInfo(int32_t serverId, int64_t userId, int32_t lists) const {
        Pending("RankData::GetRankerInfo", serverId, userId, lists);
        return {};
    }
    static bool IsPlayable() {
        Pending("RankData::IsPlayable");
        return false;
    }

private:
    void NotifyViewObserver_UserInfo(NoticeValues values);  // {server id, user ids}
};

}  // namespace gh
