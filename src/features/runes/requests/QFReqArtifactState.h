#pragma once

#include "net/IProtocol.h"

namespace gh {

// The levels of the player's artifacts.
struct QFReqArtifactState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    static void ReqArtifactState(JSONRef json, QFNetResult& netResult);
    static void ReadLevel(JSONRef artifact);  // Of one artifact, with the player's values that follow from it.
};

}  // namespace gh
