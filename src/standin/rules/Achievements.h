#pragma once

#include <cstdint>
#include <map>
#include <string_view>

namespace gh::StandIn {

struct Achievements {
    static constexpr std::string_view kName = "achievements";

    struct Progress {
        int32_t count = 0;
        bool claimed = false;
        int64_t last = 0;  // When something was counted or claimed.

        void Fields(auto&& f) { f("count", count), f("claimed", claimed), f("last", last); }
    };

    std::map<int32_t, Progress> of;  // By row.
    int32_t points = 0;

    void Fields(auto&& f) { f("of", of), f("points", points); }
};

}  // namespace gh::StandIn
