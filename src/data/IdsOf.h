#pragma once

#include <cstdint>
#include <vector>

namespace gh {

// Those of a list of heroes, gear, tickets or whatever else the player owns:  IdsOf(given.items)
std::vector<int64_t> IdsOf(const auto& things) {
    std::vector<int64_t> ids;
    for (const auto& thing : things) ids.push_back(thing->id);
    return ids;
}

}  // namespace gh
