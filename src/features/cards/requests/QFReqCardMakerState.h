#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's slots at the card maker.
struct QFReqCardMakerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqCardMakerState(json, netResult); }
    static void ReqCardMakerState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
