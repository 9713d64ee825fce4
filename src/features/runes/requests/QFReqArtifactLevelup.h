#pragma once

#include "data/schema/ArtifactRows.h"
#include "net/IProtocol.h"

namespace gh {

// Raises an artifact by one level, for honour points.
struct QFReqArtifactLevelup : IProtocol {
    static void MakePacket(JSONObject& json, Artifact::ArtifactType type);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
