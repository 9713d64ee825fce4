#pragma once

#include "engine/base/Pending.h"

namespace gh {

struct Stage;

// The dungeons of the static data, sorted into their categories.
class DungeonSet {
public:
    void Init() { Pending("DungeonSet::Init"); }
    Stage* GetNormalStageByIndex(int dungeonIndex, int stageIndex) const {
        Pending("DungeonSet::GetNormalStageByIndex", dungeonIndex, stageIndex);
        return nullptr;
    }
    void Clear_DungeonStateSaveFile() { Pending("DungeonSet::Clear_DungeonStateSaveFile"); }
};

}  // namespace gh
