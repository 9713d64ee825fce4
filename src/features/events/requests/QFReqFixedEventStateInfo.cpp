/*
 * Takes the standing events of a reply into the event database, one entry at a time, and copies
 * the entry limits of three dungeons into the dungeon database. It then sets the account's flag
 * for the notice on the world map, which depends on the events and so comes after them. Last, it
 * marks this part of the event database as present.
 */
#include "features/events/requests/QFReqFixedEventStateInfo.h"

#include "core/UtilTime.h"
#include "engine/text/DateTime.h"
#include "features/events/EventDB.h"
#include "features/stages/DungeonDB.h"
#include "net/replies/Reading.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"

namespace gh {

namespace {

// How often an event dungeon may be entered in a day.
void NoteEntries(const EventInstance& event) {
    DungeonDB& dungeons = DungeonDB::Instance();
    // For these three types the target is the limit of entries; other types leave the dungeon
    // limits alone.
    switch (event.event_type) {
        using enum EventInstance::EventType;
        case EVENT_DUNGEON_GOLD: dungeons.goldDungeonLimitCount = event.target; break;
        case EVENT_DUNGEON_POWERUP_STONE: dungeons.powerupDungeonLimitCount = event.target; break;
        case EVENT_DUNGEON_BLESS: dungeons.blessedDungeonLimitCount = event.target; break;
        default: break;
    }
}

void ReadEvent(JSONRef json) {
    // An entry that lacks one of the five fields is skipped whole, so what is already stored for
    // that type stays.
    for (const std::string_view key : {"event_type", "date_start", "date_end", "free", "target"}) {
        if (json[key].IsNull()) return;
    }
    const EventInstance event{.event_type = json["event_type"].Enum<EventInstance::EventType>(),
                              .date_start = Util::StringToTimeStamp(json["date_start"].Str()),
                              .date_end = Util::StringToTimeStamp(json["date_end"].Str()),
                              .bFree = json["free"].Int32() == 1,
                              .target = json["target"].Int32()};
    NoteEntries(event);
    auto& events = EventDB::Instance().eventDic;
    // The old record goes first, so the new one takes its place. If a reply names a type twice,
    // the later entry wins.
    events.Remove(event.event_type);
    events.Add(event.event_type, event);
}

// The world map announces the event dungeons once, and again after a time without any.
void NoteAnnouncement() {
    constexpr int32_t kNone = 0, kDue = 1;
    UserData* account = UserDataManager::CurrentUserData();
    if (!account) return;
    auto& notice = account->shownEventNoticeWorldMap;
    // Exactly one day is still too far off; the time must be below it.
    const bool isAhead = EventInstance::RemainTimeAsSoonAsEarlyOpenable() < DateTime::kSecondsPerDay;
    if (!isAhead) {
        // The flag becomes due from kNone alone, so a later value is not set back while an event
        // is ahead. It returns to kNone once none is, and the next event can be announced.
        if (notice() != kNone) notice.Set(kNone);
    } else if (notice() == kNone) {
        notice.Set(kDue);
    }
}

}  // namespace

// An event that it does not list stays as it was.
void QFReqFixedEventStateInfo::ReqFixedEventStateInfo(JSONRef json, QFNetResult&) {
    for (const JSONRef event : CommonPacket::Elements(json["fixed_event_state_info"])) ReadEvent(event);
    NoteAnnouncement();
    EventDB::Instance().SetExist(EventDB::SubDB::FixEvent);
}

}  // namespace gh
