#pragma once

#include "engine/base/Pending.h"
#include "features/stages/UIDungeon.h"

namespace gh {

// The button of the pet dungeon on the world map.
class UIPetDungeon : public UIDungeon {
public:
    void UpdateTryCount() { Pending("UIPetDungeon::UpdateTryCount"); }
};

}  // namespace gh
