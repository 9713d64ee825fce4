/*
 * Holds the player's standing in the arena, the lists of other players and the notices that tell
 * screens of changes. Each kind of data is a sub-cache with its own notice, and some also have a
 * longest age. Replies fill the lists and the standing, and a changed standing marks as stale the
 * lists that no longer fit it. The lists share their user records by pointer, so a change to a
 * record shows wherever it is held.
 */
#include "features/arena/RankData.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "engine/text/JSONObject.h"
#include "features/social/UserDB.h"

namespace gh {
namespace {

// A league's end leaves them alone.
const AtLogout registered([] {
    // Init does not touch these three, so they have to be put back here for the next account.
    RankData::Instance().arenaLastRewareded = true;
    RankData::Instance().isRewardRefused = false;
    RankData::Instance().arenaPrevGrade = RankerInfo::ArenaGrade::None;
});

}  // namespace

RankData::RankData() : arenaMyInfo(std::make_shared<User>()) {
    // These calls name no sub-cache and stand in the order of SubDB. A new value in the middle of
    // that enum needs its call at the same place.
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_State), .updateMaxTimer = 30});          // State
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_MatchingList), .updateMaxTimer = 600});  // MatchingList
    AddSubDB(
        {.notify = NoticeOf(&ViewObserver::UpdateRankDB_MatchingLogList), .updateMaxTimer = 600});  // MatchingLogList
    // The three rankings share one observer method, which tells them apart by the number 0, 1 or
    // 2.
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_Rank, 0), .updateMaxTimer = 600});     // RankTop
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_Rank, 1), .updateMaxTimer = 600});     // RankFriend
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_Rank, 2), .updateMaxTimer = 600});     // RankPrevTop
    // This notice carries a server id and user ids, which have to be unpacked before the observers
    // can be told.
    AddSubDB({.notify = [this](NoticeValues values) { NotifyViewObserver_UserInfo(values); }});     // UserInfo
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateRankDB_RankInfo)});                           // RankInfo
}

void RankData::Init() {
    AbstractDB::Init();
    arenaMyInfo->Init();
    for (Users* list :
         {&ArenaVersusList, &ArenaRankerList, &ArenaFriendRankList, &ArenaPrevRankerList, &ArenaDefenceLogList})
        list->clear();
}

void RankData::ReadMyStanding(JSONRef json) {
    if (json.IsNull()) return;
    RankerInfo& mine = arenaMyInfo->rankerInfo;
    // A copy, since the fields are overwritten below and the old rank and score are still needed
    // for comparison.
    const RankerInfo before = mine;
    mine.rank = json["rank"].Int32();
    mine.grade = json["group"].Enum<RankerInfo::ArenaGrade>();
    if (const JSONRef past = json["past_group"]; !past.IsNull()) mine.prev_grade = past.Enum<RankerInfo::ArenaGrade>();
    mine.score = json["score"].Int32();
    if (arenaPrevGrade == RankerInfo::ArenaGrade::None || mine.grade > arenaPrevGrade) arenaPrevGrade = mine.grade;

    const auto listed = static_cast<int32_t>(ArenaRankerList.size());
    // The better of the old and new rank decides, so moving into the list counts as much as
    // dropping out. With 100 listed, going from 150 to 40 makes it stale, and going from 300 to
    // 250 does not.
    if (mine.rank != before.rank && std::min(mine.rank, before.rank) < listed) SetNeedUpdate(SubDB::RankTop);
    if (mine.score != before.score) SetNeedUpdate(SubDB::MatchingLogList);
}

void RankData::NotifyViewObserver_UserInfo(NoticeValues values) {
    TellObservers(&ViewObserver::UpdateRankDB_UserInfo, ValueAt<int32_t>(values, 0),
                  ValueAt<std::vector<int64_t>>(values, 1));
}

void RankData::NotifyViewObserver_State_Noti() {
    TellObservers(&ViewObserver::UpdateRankDB_State_Noti);
}

RankData::Users RankData::GetRankerInfo(int32_t serverId, int64_t userId, int32_t lists) const {
    Users found;
    // Looks without creating, so asking about an unknown player adds no record. This one is
    // included whatever `lists` says.
    if (const auto shared = UserDB::Instance().Get(serverId, userId, /*create=*/false)) found.push_back(shared);
    const auto addFrom = [&](const Users& list) {
        std::ranges::copy_if(list, std::back_inserter(found),
                             [=](const auto& user) { return user->server_id == serverId && user->userid == userId; });
    };
    // The values are bits and can be combined: 4 + 16 searches both lists. A player who attacked
    // several times is found once for each attack in the log.
    if (lists & kDefenceLog) addFrom(ArenaDefenceLogList);
    if (lists & kPrevRankers) addFrom(ArenaPrevRankerList);
    return found;
}

// Losses and draws count too. A list with one win, one loss and one opponent not yet fought gives
// 2 here and 1 for the wins.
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
