#pragma once

#include <cstdint>

#include "engine/base/Pending.h"

namespace gh {

// How far the player has climbed in each mode of the tower.
class TowerInfoDB {
public:
    void Init() { Pending("TowerInfoDB::Init"); }
    int64_t TowerResetTime() const {  // On the server's clock.
        Pending("TowerInfoDB::TowerResetTime");
        return 0;
    }
};

}  // namespace gh
