#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The pages of the game guide.
class GameGuideDB {
public:
    void Init() { Pending("GameGuideDB::Init"); }
};

}  // namespace gh
