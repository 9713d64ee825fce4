#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's slots at the card maker.
struct QFReqCardMakerState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqCardMakerState(json, netResult); }
    static void ReqCardMakerState(JSONRef, QFNetResult&) { Pending("QFReqCardMakerState::ReqCardMakerState"); }
};

}  // namespace gh
