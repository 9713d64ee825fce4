#pragma once

#include <cstdint>
#include <map>
#include <string_view>

namespace gh::StandIn {

// The daily rewards.
struct Attendance {
    static constexpr std::string_view kName = "attendance";

    struct Stamps {
        int32_t claimed = 0;  // Days.
        int64_t latest = 0;   // When the last of them was claimed.

        void Fields(auto&& f) { f("claimed", claimed), f("latest", latest); }
    };
    // How far the rewards for time in the game are, as the client knows it.
    enum class Step : int32_t { Open, Finished, Rewarded };

    Stamps daily, special, third, comeback;
    int64_t returned = 0;  // After a long absence; 0 for who has never been away.
    int64_t stepsDay = 0;  // The last on which the player came by. These are of that day.
    std::map<int32_t, Step> steps;

    void Fields(auto&& f) {
        f("daily", daily), f("special", special), f("third", third), f("comeback", comeback);
        f("returned", returned), f("steps_day", stepsDay), f("steps", steps);
    }
};

}  // namespace gh::StandIn
