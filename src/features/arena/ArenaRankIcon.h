#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "features/arena/RankerInfo.h"

namespace gh {

class GameObject;

// The badge of a player's arena grade.
class ArenaRankIcon {
public:
    static constexpr const char* arenaRankName = "ArenaRankIcon";  // Of its object.

    static void CreateArenaRankIcon(GameObject* parent, RankerInfo::ArenaGrade grade, float scale, int32_t raidWinner) {
        Pending("ArenaRankIcon::CreateArenaRankIcon", parent, grade, scale, raidWinner);
    }
};

}  // namespace gh
