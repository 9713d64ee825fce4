#pragma once

#include "engine/base/Pending.h"

namespace gh {

// How far the player has climbed in each mode of the tower.
class TowerInfoDB {
public:
    void Init() { Pending("TowerInfoDB::Init"); }
};

}  // namespace gh
