#pragma once

#include "net/IProtocol.h"

namespace gh {

// Which dungeons and stages the player has cleared. The reply only adds to what is known.
struct QFReqDungeonState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqDungeonState(json, netResult); }
    static void ReqDungeonState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
