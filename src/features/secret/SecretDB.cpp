/*
 * Holds the lists of open dungeons and answers lookups, counts and the question of which are new
 * to the player. UpdateNotChallengedStageList gathers the new ones from the three lists, and
 * ClearNotChallengedStageList moves them to the confirmed ones, which the next update leaves out.
 * The state of a dungeon is asked anew at each count, since it changes with the clock.
 */
#include "features/secret/SecretDB.h"

#include <algorithm>
#include <tuple>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SecretDungeonRows.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretBoss.h"

namespace gh {

namespace {

// Init leaves the event list alone, so it has to be emptied here, or the next account would see
// it.
const AtLogout registered([] { SecretDB::Instance().eventStageList.clear(); });

// The call through the member pointer is virtual, so an event's dungeon is judged by its own
// IsEnterable even though the pointer names the base's.
int32_t CountIf(const auto& dungeons, bool (SecretDungeonInfo::*holds)() const) {
    return static_cast<int32_t>(
        std::ranges::count_if(dungeons, [=](const auto& dungeon) { return ((*dungeon).*holds)(); }));
}

// The most notable have the lowest rank.
auto NoticeRank(const SecretDB::Dungeon& dungeon) {
    const Unit* boss = UnitSys::GetRSC(dungeon->boss_rsc_id);
    const bool isEvent = dynamic_cast<const EventSecretDungeonInfo*>(dungeon.get());
    // False sorts before true, so events lead and the player's own dungeons follow. The minus
    // signs put the higher purpose, then the higher quality first: purpose 3 becomes -3 and comes
    // before -2.
    return std::tuple(!isEvent, !dungeon->IsMine(), boss ? -boss->purpose : 0, boss ? -boss->quality : 0,
                      dungeon->boss_rsc_id);
}

}  // namespace

// Added in the order of the SubDB values; keep the two in step.
SecretDB::SecretDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_State)});        // State
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_ListDetail)});   // ListDetail
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_EventState)});   // EventState
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateSecretDB_EventDetail)});  // EventDetail
}

void SecretDB::Init() {
    AbstractDB::Init();
    myStageList.clear();
    stageList.clear();
    notChallengedStageList.clear();
    confirmedStageList.clear();
    mySecretUnitDic.Clear();
}

// --- One dungeon

SecretDB::Dungeon SecretDB::GetByID(int64_t stageId) const {
    // Event dungeons are not searched here; they are found by GetByEventID.
    for (const Dungeons* list : {&myStageList, &stageList}) {
        const auto found = std::ranges::find(*list, stageId, [](const Dungeon& dungeon) { return dungeon->stage_id; });
        if (found != list->end()) return *found;
    }
    return nullptr;
}

SecretDB::EventDungeon SecretDB::GetByEventID(int64_t eventId) const {
    const auto found =
        std::ranges::find(eventStageList, eventId, [](const EventDungeon& dungeon) { return dungeon->event_id; });
    return found == eventStageList.end() ? nullptr : *found;
}

// The first copy under an id stays; a later one with the same id is dropped.
void SecretDB::AddSecretUnit(const std::shared_ptr<QFUnitInstance>& hero) {
    if (!mySecretUnitDic.ContainsKey(hero->id)) mySecretUnitDic.Add(hero->id, hero);
}

// Relies on each dungeon having been read once, as that creates myInfo. Only the player's own
// parties are touched, not those of the other participants.
void SecretDB::ForgetUnit(int64_t unitId) {
    const auto leave = [unitId](const auto& dungeons) {
        for (const auto& dungeon : dungeons) {
            if (const auto& party = dungeon->myInfo->DungeonParty()) party->ExcludeUnit(unitId);
        }
    };
    leave(myStageList);
    leave(stageList);
    leave(eventStageList);
}

// A weight of 150 gives 1.5; a hero without a row leaves the power unchanged.
float SecretDB::GetMissionUnitMultyply(int32_t heroRscId) {
    const auto* row = Game::RSC().secret_dungeon_mission_unit->tDic.Find(SecretBoss::RewardKey(heroRscId));
    return row ? static_cast<float>(row->mission_unit_weight) / 100 : 1;
}

// --- Those that have opened

void SecretDB::UpdateNotChallengedStageList() {
    notChallengedStageList.clear();
    const auto add = [this](const Dungeon& dungeon, bool isNew) {
        // Compared by id, not by pointer, because a new list reply brings other objects for the
        // same dungeons.
        const bool isConfirmed = std::ranges::any_of(
            confirmedStageList, [&](const Dungeon& confirmed) { return confirmed->stage_id == dungeon->stage_id; });
        if (isNew && !isConfirmed) notChallengedStageList.push_back(dungeon);
    };
    for (const Dungeons* list : {&myStageList, &stageList}) {
        for (const Dungeon& dungeon : *list) add(dungeon, !dungeon->IsExpired() && dungeon->myInfo->AttackCount() == 0);
    }
    // An event's IsEnterable ignores the clock, so the running turn is asked for as well. Once
    // confirmed, an event is not announced again in its later turns while the confirmed list
    // lasts.
    for (const EventDungeon& dungeon : eventStageList)
        add(dungeon, dungeon->IsValidTurnTime() && dungeon->IsEnterable());
    std::ranges::sort(notChallengedStageList, {}, NoticeRank);
}

void SecretDB::ClearNotChallengedStageList() {
    std::ranges::move(notChallengedStageList, std::back_inserter(confirmedStageList));
    // Moving has left null pointers behind, which must not stay in the list.
    notChallengedStageList.clear();
}

int32_t SecretDB::FirstNotChallengedStageBossRSCID() const {
    return notChallengedStageList.empty() ? 0 : notChallengedStageList.front()->boss_rsc_id;
}

// --- Counts

int32_t SecretDB::TotalStageCount() const {
    return static_cast<int32_t>(myStageList.size() + stageList.size() + eventStageList.size());
}

int32_t SecretDB::MyEnterableCount() const {
    return CountIf(myStageList, &SecretDungeonInfo::IsEnterable);
}

int32_t SecretDB::EnterableEventCount() const {
    return CountIf(eventStageList, &SecretDungeonInfo::IsEnterable);
}

int32_t SecretDB::EnterableCount() const {
    return MyEnterableCount() + CountIf(stageList, &SecretDungeonInfo::IsEnterable) + EnterableEventCount();
}

int32_t SecretDB::RewardableCount() const {
    constexpr auto kIsRewardable = &SecretDungeonInfo::IsRewardable;
    return CountIf(myStageList, kIsRewardable) + CountIf(stageList, kIsRewardable) +
           CountIf(eventStageList, kIsRewardable);
}

bool SecretDB::IsExistEventDungeon() const {
    return std::ranges::any_of(eventStageList, &EventSecretDungeonInfo::IsValidTurnTime);
}

int64_t SecretDB::MyDungeonClearTime() const {
    int64_t last = 0;
    for (const Dungeon& dungeon : myStageList) {
        // Dungeons that are still open are passed over, so the result lies in the past, or is 0.
        if (dungeon->IsExpired()) last = std::max(last, dungeon->close_time);
    }
    return last;
}

}  // namespace gh
