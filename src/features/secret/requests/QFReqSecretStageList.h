#pragma once

#include "net/IProtocol.h"

namespace gh {

// The secret dungeons that the player has found, and those that friends share.
struct QFReqSecretStageList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqSecretStageList(json, netResult); }
    static void ReqSecretStageList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
