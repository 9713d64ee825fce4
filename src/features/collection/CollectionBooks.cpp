/*
 * Keeps the progress of three kinds of collections: regular ones from the static data, timed
 * events and summon missions. Server replies fill them through SetJsonToData, gained heroes and
 * pets are offered to them through AddUnit and AddPet, and the counts and IsNew are worked out
 * from the entries on request. Regular entries are made once and reset at later replies, while
 * event and mission entries are replaced when a reply brings a new list.
 */
#include "features/collection/CollectionBooks.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "features/collection/CollectionInfoInstance.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using State = CollectionManager::COLLECTION_STATE;
using Mission = CollectionInfoInstance::MissionType;

int32_t CountOf(const CollectionManager::Entries& entries, auto matches) {
    return static_cast<int32_t>(std::ranges::count_if(entries, [&](const auto& entry) { return matches(*entry); }));
}

// New entries in place of the former ones.
template <class Entry>
void Replace(CollectionManager::Entries& entries, JSONRef list, auto idOf) {
    // The old entries go even if the new list is empty, so the callers first make sure that the
    // reply has a list at all.
    entries.clear();
    for (const JSONRef json : CommonPacket::Elements(list)) {
        auto entry = std::make_shared<Entry>();
        entry->SetJsonToCollectData(json);
        // The first entry with an id stays and later ones are dropped: the ids 5, 7, 5 leave two
        // entries, 5 and 7. The id comes through a member function, so events and missions can
        // share this code.
        const auto isSame = [&](const auto& other) { return ((*other).*idOf)() == ((*entry).*idOf)(); };
        if (std::ranges::none_of(entries, isSame)) entries.push_back(std::move(entry));
    }
}

// The TOTAL_REWARD entry lies in the same list as the missions, but is neither matched with heroes
// nor counted as a mission.
bool IsSingleMission(const CollectionInfoInstance& mission) {
    return mission.GetMissionType() != Mission::TOTAL_REWARD;
}

}  // namespace

// --- Heroes and pets of the static data

void RegularCollectionDB::SetJsonToData(Category category, JSONRef json) {
    if (json.IsNull()) return;
    const auto* rows = FindGoodsRow(&GhRSC::collection_info, static_cast<int32_t>(category));
    if (!rows) return;
    // The entries are built from the rows of the first usable reply and kept; later replies just
    // change their state.
    if (entries_.empty()) {
        for (const CollectionInfoData& row : *rows) entries_.push_back(std::make_shared<CollectionInfoInstance>(row));
    }
    // All entries go back to PROGRESS before the records are applied, so one that the reply does
    // not mention keeps nothing from an earlier reply.
    for (const auto& entry : entries_) entry->Init(State::PROGRESS);
    for (const JSONRef record :
         CommonPacket::ElementsWith("rsc_id", json["internal_event_collect_hero_regular_user_info"])) {
        for (const auto& entry : entries_) {
            if (entry->GetData()->id == record["rsc_id"].Int32()) entry->SetJsonToData(record);
        }
    }
}

bool RegularCollectionDB::AddPet(const QFPetInstance& pet) {
    // The search ends at the first open entry that takes the pet; those after it are not offered
    // it. IsProgress() is tested first, so that entries not open are passed over.
    return std::ranges::any_of(entries_, [&](const auto& entry) { return entry->IsProgress() && entry->AddPet(pet); });
}

bool RegularCollectionDB::AddUnit(const QFUnitInstance& unit) {
    return std::ranges::any_of(entries_,
                               [&](const auto& entry) { return entry->IsProgress() && entry->AddUnit(unit); });
}

int32_t RegularCollectionDB::GetCompletedCount() const {
    return CountOf(entries_, [](const CollectionInfoInstance& entry) {
        // An entry still counts as completed once its reward has been taken.
        return entry.GetState() == State::COMPLTED || entry.GetState() == State::REWARDED;
    });
}

int32_t RegularCollectionDB::GetTotalCount() const {
    return CountOf(entries_, [](const CollectionInfoInstance& entry) { return entry.IsProgress(); });
}

bool RegularCollectionDB::IsNew() const {
    return CountOf(entries_, [](const CollectionInfoInstance& entry) {
               // A reward waits to be taken: COMPLTED is news, REWARDED no longer is.
               return entry.IsProgress() && entry.GetState() == State::COMPLTED;
           }) > 0;
}

// --- Events

void EventCollectionDB::SetJsonToData(Category /*category*/, JSONRef json) {
    if (json.IsNull()) return;
    // The events are replaced before the user records are read, because the records are matched to
    // the new entries by event_id. A reply without events keeps the present ones and can still
    // update them.
    if (const JSONRef events = json["internal_event_collect_hero_period_server_info"]; !events.IsNull())
        Replace<CollectionEventInfoInstance>(entries_, events, &CollectionInfoInstance::GetEventId);
    for (const JSONRef record :
         CommonPacket::ElementsWith("event_id", json["internal_event_collect_hero_period_user_info"])) {
        for (const auto& entry : entries_) {
            if (entry->GetEventId() == record["event_id"].Int64()) entry->SetJsonToData(record);
        }
    }
}

// --- Summon missions

void SummonMissionDB::SetJsonToData(Category /*category*/, JSONRef json) {
    // A reply without missions leaves the present ones as they are.
    if (const JSONRef missions = json["internal_event_summon_mission_user_info"]; !missions.IsNull())
        Replace<CollectionSummonMissionInfoInstance>(entries_, missions, &CollectionInfoInstance::GetMissionID);
}

bool SummonMissionDB::AddUnit(const QFUnitInstance& unit) {
    auto& banners = Game::collectionManager().collectMissionBannerQue;
    // The growth of the queue tells whether the hero was wished for: from 2 banners to 3 means
    // yes.
    const size_t before = banners.size();
    for (const auto& mission : entries_) {
        if (!IsSingleMission(*mission)) continue;
        for (const auto& wish : *mission->GetCollectInfoList()) {
            // Unlike the regular collections, the search goes on after a match, so a hero whom two
            // missions want queues two banners.
            if (wish.IsGetMissionUnit(unit)) banners.push_back({LocalizedText::Get("SummonMissionCollect_GetUnit")});
        }
    }
    return banners.size() > before;
}

int32_t SummonMissionDB::GetCompletedCount() const {
    return CountOf(entries_, [](const CollectionInfoInstance& mission) {
        return IsSingleMission(mission) && mission.IsSummonMissionRewarded();
    });
}

int32_t SummonMissionDB::GetTotalCount() const {
    return CountOf(entries_, IsSingleMission);
}

bool SummonMissionDB::IsNew() const {
    return CountOf(entries_, [](const CollectionInfoInstance& entry) {
               // The cast relies on SetJsonToData, which fills this list with summon mission
               // entries.
               const auto& mission = static_cast<const CollectionSummonMissionInfoInstance&>(entry);
               // A mission with 5 of 5 done and no reward taken is news; at 4 of 5 it is not. The
               // TOTAL_REWARD entry is tested here too, so its waiting reward also counts.
               return mission.GetMissionCountDone() == mission.GetMissionCountGoal() &&
                      !mission.IsSummonMissionRewarded();
           }) > 0;
}

}  // namespace gh
