#pragma once

#include <cstdint>
#include <map>
#include <string_view>

namespace gh::StandIn {

struct SeasonalEvents {
    static constexpr std::string_view kName = "seasonal events";

    struct Round {
        int64_t begun = 0;  // With the first point.
        int32_t points = 0;
        std::map<int32_t, int64_t> claims;  // When, by prize.
        std::map<int32_t, int32_t> deeds;   // How far each of Flora's wishes is.

        void Fields(auto&& f) { f("begun", begun), f("points", points), f("claims", claims), f("deeds", deeds); }
    };

    Round legend, flora;

    void Fields(auto&& f) { f("legend", legend), f("flora", flora); }
};

}  // namespace gh::StandIn
