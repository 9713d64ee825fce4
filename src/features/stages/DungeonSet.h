#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The dungeons of the static data, sorted into their categories.
class DungeonSet {
public:
    void Init() { Pending("DungeonSet::Init"); }
    void Clear_DungeonStateSaveFile() { Pending("DungeonSet::Clear_DungeonStateSaveFile"); }
};

}  // namespace gh
