#pragma once

#include "engine/base/Pending.h"
#include "features/stages/UIDungeon.h"

namespace gh {

// The button of the arena on the world map.
class UIArenaDungeon : public UIDungeon {
public:
    void UpdateAssetKey() { Pending("UIArenaDungeon::UpdateAssetKey"); }
};

}  // namespace gh
