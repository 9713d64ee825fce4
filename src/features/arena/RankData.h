#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "engine/text/JSONObject.h"
#include "features/arena/LeagueTimes.h"
#include "features/arena/RankerInfo.h"

namespace gh {

class JSONRef;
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

    int32_t arenaTurnLimit = 0;  // For each wave.

    // --- The player

    std::shared_ptr<User> arenaMyInfo;  // Never none, but without ids before the arena's state has come.
    bool arenaLastRewareded = true;     // No reward for the last league waits.
    // The best grade that the player has been told of in this league. A better one is still to be celebrated.
    RankerInfo::ArenaGrade arenaPrevGrade = RankerInfo::ArenaGrade::None;

    bool isRewardRefused = false;  // Though the server promises it: the arena opens without it until the next login.

    void SetRewardable() { arenaLastRewareded = isRewardRefused; }
    void ForgoReward() { isRewardRefused = arenaLastRewareded = true; }
    // "rank_user_info", which may be absent. What no longer fits the player's new rank and score becomes stale.
    void ReadMyStanding(JSONRef json);

    // --- The others. Opponents, top and friends are the records of UserDB, and are renewed with these; the last
    // league's top and the attacks on the player's defence are records of their own.

    using Users = std::vector<std::shared_ptr<User>>;

    Users ArenaVersusList, ArenaRankerList, ArenaFriendRankList;
    Users ArenaPrevRankerList, ArenaDefenceLogList;

    int32_t arenaBattleCountForThisList() const;
    int32_t arenaWinCountForThisList() const;

    enum GetRankType : int32_t { kUserRecord = 0, kPrevRankers = 4, kDefenceLog = 16, kAllRecords = 0x7fffffff };
    // Every record of that player: the one in UserDB comes first, if there is one.
    Users GetRankerInfo(int32_t serverId, int64_t userId, int32_t lists = kAllRecords) const;

    LeagueTimes league;
    static bool IsPlayable() { return Instance().league.IsPlayable(); }

    void NotifyViewObserver_State_Noti();  // The light refresh of the player's standing fills no sub-cache.

private:
    void NotifyViewObserver_UserInfo(NoticeValues values);  // {server id, user ids}
};

}  // namespace gh
