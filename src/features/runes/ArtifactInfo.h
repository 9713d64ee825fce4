#pragma once

#include <cstdint>

#include "data/schema/ArtifactRows.h"
#include "engine/base/Pending.h"

namespace gh {

// The levels of the player's artifacts.
class ArtifactInfo {
public:
    void Clear() { Pending("ArtifactInfo::Clear"); }
    int32_t GetCurrentEffect(Artifact::ArtifactType type) {
        Pending("ArtifactInfo::GetCurrentEffect", type);
        return 0;
    }
};

}  // namespace gh
