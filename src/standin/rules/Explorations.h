#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

namespace gh::StandIn {

struct Expedition {
    std::vector<int64_t> heroes;  // By place; 0 for nobody.
    int64_t ends = 0;             // 0 while they are at home.

    void Fields(auto&& f) { f("heroes", heroes), f("ends", ends); }
};

struct ExpeditionRecord {
    static constexpr std::string_view kName = "expeditions";

    std::map<int32_t, Expedition> of;  // By area.

    void Fields(auto&& f) { f("of", of); }
};

}  // namespace gh::StandIn
