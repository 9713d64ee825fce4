#include "features/arena/RankData.h"

#include <algorithm>

#include "features/social/User.h"

namespace gh {

RankData::RankData() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_State), .updateMaxTimer = 30});          // State
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_MatchingList), .updateMaxTimer = 600});  // MatchingList
    AddSubDB(
        {.notify = NoticeOf(&ViewObserver::UpdateRankDB_MatchingLogList), .updateMaxTimer = 600});  // MatchingLogList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_Rank, 0), .updateMaxTimer = 600});     // RankTop
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_Rank, 1), .updateMaxTimer = 600});     // RankFriend
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_Rank, 2), .updateMaxTimer = 600});     // RankPrevTop
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_UserInfo(values); }});     // UserInfo
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_RankInfo)});                           // RankInfo
}

void RankData::Init() {
    AbstractDB::Init();
    arenaMyInfo = nullptr;
    ArenaVersusList.clear();
}

LeagueTimes RankData::Times() const {
    return {arenaDeadLineTime, ARENA_BLOCK_START_TIME(), ARENA_LEAGUE_START_TIME(), ARENA_ACCOUNT_FINISH_TIME(),
            league_state_pvp};
}

void RankData::NotifyViewObserver_UserInfo(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateRankDB_UserInfo, ValueAt<int32_t>(values, 0),
                  ValueAt<std::vector<int64_t>>(values, 1));
}

int32_t RankData::arenaBattleCountForThisList() const {
    return static_cast<int32_t>(std::ranges::count_if(ArenaVersusList, [](const auto& opponent) {
        return opponent->rankerInfo.state != RankerInfo::ArenaResultState::NotPlayed;
    }));
}

int32_t RankData::arenaWinCountForThisList() const {
    return static_cast<int32_t>(std::ranges::count_if(ArenaVersusList, [](const auto& opponent) {
        return opponent->rankerInfo.state == RankerInfo::ArenaResultState::Won;
    }));
}

}  // namespace gh
