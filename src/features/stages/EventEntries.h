#pragma once

#include <cstdint>
#include <optional>

#include "battle/setup/BattleInfo.h"
#include "features/events/EventInstance.h"

namespace gh {

// How often an event dungeon may be entered today.
struct EventEntries {
    using Type = BattleInfo::EventDungeonType;

    int32_t left = 0, limit = 0;

    static EventInstance::EventType EventOf(Type type);  // While it runs, the dungeon is open.
    static std::optional<EventEntries> Of(Type type);
    static std::optional<EventEntries> Current();  // None while no kind of event dungeon is chosen.
    static bool AreLeft();
};

}  // namespace gh
