#pragma once

#include <cstdint>
#include <map>

#include "data/schema/ArtifactRows.h"
#include "engine/base/Pending.h"

namespace gh {

// The levels of one player's artifacts.
class ArtifactInfo {
public:
    int32_t GetCurrentArtifactLevel(Artifact::ArtifactType type) const {
        const auto found = artifactsDic.find(type);
        return found == artifactsDic.end() ? 0 : found->second;
    }
    void SetCurrentArtifactLevel(Artifact::ArtifactType type, int32_t level) { artifactsDic[type] = level; }
    void Clear() { artifactsDic.clear(); }

    int32_t GetCurrentEffect(Artifact::ArtifactType type) {
        Pending("ArtifactInfo::GetCurrentEffect", type);
        return 0;
    }

private:
    std::map<Artifact::ArtifactType, int32_t> artifactsDic;
};

}  // namespace gh
