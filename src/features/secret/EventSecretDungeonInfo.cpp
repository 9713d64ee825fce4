/*
 * Extends the common dungeon record with an event's turns: reads the turn data, builds a timetable
 * and answers what the player may still do. SetByJson calls SetMaxTurnCount before SetSchedule,
 * which needs the count, and the times of the present turn are then found through CurrentSchedule.
 * The number of the turn comes from the record, but whether that turn runs is judged by the
 * estimated server clock.
 */
#include "features/secret/EventSecretDungeonInfo.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "features/secret/SecretBoss.h"
#include "features/social/User.h"
#include "features/social/UserDB.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {

// The base must read first: it creates myInfo, and it sets the boss whose key SetMaxTurnCount
// looks up.
void EventSecretDungeonInfo::SetByJson(JSONRef record) {
    SecretDungeonInfo::SetByJson(record);
    event_id = record["event_id"].Int64Or(event_id);
    // Replaces what the base has read, so that comparisons by stage_id work for events too.
    stage_id = event_id;
    turn = record["turn"].Int32Or(turn);
    turn_period = record["turn_period"].Int32Or(turn_period);
    if (const JSONRef success = record["success"]; !success.IsNull()) isSuccess = success.Int64() == 1;
    myInfo->IsZededDungeon = true;
    SetMaxTurnCount();
    const JSONRef start = record["date_start_time"];
    SetSchedule(!start.IsNull() ? Util::StringToTimeStamp(start.Str()) : 0);
}

void EventSecretDungeonInfo::SetMaxTurnCount() {
    if (boss_rsc_id == 0) return;
    max_turn_count = static_cast<int32_t>(std::ranges::count_if(
        Game::RSC().secret_dungeon_event_turn->tDic,
        [key = SecretBoss::RewardKey(boss_rsc_id)](const auto& row) { return row.value.unit_list_id == key; }));
}

// Without a start, a period or a count the former timetable stays. A start of 1000 with a period
// of 100 and 3 turns gives 1000-1100, 1100-1200 and 1200-1300.
void EventSecretDungeonInfo::SetSchedule(int64_t startTime) {
    if (startTime == 0 || turn_period == 0 || max_turn_count < 1) return;
    schedules.clear();
    for (int32_t i = 0; i < max_turn_count; ++i, startTime += turn_period)
        schedules.push_back({startTime, startTime + turn_period});
}

// In turn 3 a player with 2 attacks so far and none in this turn may enter; a total of 3 rules it
// out.
bool EventSecretDungeonInfo::IsEnterable() const {
    return !IsExpired() && !IsCleared() && myInfo && myInfo->AttackCount() < turn &&
           myInfo->current_turn_attack_count == 0;
}

// The present turn counts as long as it is unused: in turn 2 of 5 that makes 4 attacks before the
// player's attack and 3 after it.
int32_t EventSecretDungeonInfo::AttacksLeft() const {
    const int32_t turnsLeft = max_turn_count - turn;
    return std::max(turnsLeft + (myInfo->current_turn_attack_count == 0 ? 1 : 0), 0);
}

const EventSecretDungeonInfo::Schedule* EventSecretDungeonInfo::CurrentSchedule() const {
    // The timetable may be shorter than the count, as SetSchedule can return without building one,
    // so both are checked before indexing.
    const bool isTurn = turn >= 1 && turn <= max_turn_count && turn <= std::ssize(schedules);
    return isTurn ? &schedules[turn - 1] : nullptr;
}

bool EventSecretDungeonInfo::IsValidTurnTime() const {
    const Schedule* present = CurrentSchedule();
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    // Both ends belong to the turn, so at the closing second the remaining time is 0, not -1.
    return present && present->start_time <= now && now <= present->close_time;
}

bool EventSecretDungeonInfo::IsLastTurnUsed() const {
    return turn == max_turn_count && myInfo && myInfo->current_turn_attack_count > 0;
}

int64_t EventSecretDungeonInfo::StartTime() const {
    return schedules.empty() ? -1 : schedules.front().start_time;
}

int64_t EventSecretDungeonInfo::NextStartTime() const {
    return IsValidTurnTime() ? CurrentSchedule()->close_time : -1;
}

int64_t EventSecretDungeonInfo::CurrentTurnRemainTime() const {
    return IsValidTurnTime() ? NextStartTime() - QFNetwork::EstimatedCurrentServerTime() : -1;
}

EventSecretDungeonInfo::Participant EventSecretDungeonInfo::GetByServerAndID(int32_t serverId, int64_t userId) const {
    const auto found = std::ranges::find_if(userInfoList, [=](const Participant& info) {
        const auto& user = info->Attacker();
        return user && user->server_id == serverId && user->userid == userId;
    });
    return found == userInfoList.end() ? nullptr : *found;
}

// A record that names nobody is the player's.
EventSecretDungeonInfo::Participant EventSecretDungeonInfo::ReadRanked(JSONRef record) {
    const int32_t server = record["server_id"].Int32Or(UserDB::MyServerId());
    const int64_t user = record["user_id"].Int64Or(UserStat::MyStat().Userid);
    const Participant info = ReadParticipant(record, GetByServerAndID(server, user));
    info->IsZededDungeon = true;
    // From here on myInfo is the entry in the list itself, so later changes to either show in
    // both.
    if (info->IsPlayer()) myInfo = info;
    return info;
}

}  // namespace gh
