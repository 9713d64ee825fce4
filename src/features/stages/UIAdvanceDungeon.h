#pragma once

#include "engine/base/Pending.h"
#include "features/stages/UIDungeon.h"

namespace gh {

// The button of the hero-advance dungeon on the world map.
class UIAdvanceDungeon : public UIDungeon {
public:
    void UpdateTryCount() { Pending("UIAdvanceDungeon::UpdateTryCount"); }
};

}  // namespace gh
