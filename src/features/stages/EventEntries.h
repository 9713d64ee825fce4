#pragma once

#include <cstdint>
#include <optional>

namespace gh {

// How often the current event dungeon may be entered today.
struct EventEntries {
    int32_t left = 0, limit = 0;

    static std::optional<EventEntries> Current();  // None while no kind of event dungeon is chosen.
    static bool AreLeft();
};

}  // namespace gh
