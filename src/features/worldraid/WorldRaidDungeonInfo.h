#pragma once

#include <cstdint>
#include <map>

namespace gh {

// The raid that is open now.
struct WorldRaidDungeonInfo {
    std::map<int32_t, int32_t> MissionStateServer;  // The mission of each wave that has one, by the wave's id.
};

}  // namespace gh
