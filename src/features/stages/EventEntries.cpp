/*
 * Pairs the entries left today with the daily limit for each kind of event dungeon. The numbers
 * are read from DungeonDB at each call, so an EventEntries is a snapshot that does not follow
 * later changes.
 */
#include "features/stages/EventEntries.h"

#include "features/stages/DungeonDB.h"

namespace gh {

EventInstance::EventType EventEntries::EventOf(Type type) {
    using enum EventInstance::EventType;
    // Counts on from the gold event, so both enums must keep their kinds in the same order.
    return EventInstance::EventType{static_cast<int32_t>(EVENT_DUNGEON_GOLD) + static_cast<int32_t>(type)};
}

std::optional<EventEntries> EventEntries::Current() {
    return Of(BattleInfo::CurrentEventDungeonType);
}

std::optional<EventEntries> EventEntries::Of(Type type) {
    using enum BattleInfo::EventDungeonType;
    const DungeonDB& today = DungeonDB::Instance();
    switch (type) {
        case Gold: return EventEntries{today.goldDungeonEnterableCount(), today.goldDungeonLimitCount};
        case PowerupStone: return EventEntries{today.powerupDungeonEnterableCount(), today.powerupDungeonLimitCount};
        case BlessedUnit: return EventEntries{today.blessedDungeonEnterableCount(), today.blessedDungeonLimitCount};
        default: return std::nullopt;
    }
}

bool EventEntries::AreLeft() {
    // With no kind chosen, the default of 0 entries makes this false.
    return Current().value_or(EventEntries{}).left > 0;
}

}  // namespace gh
