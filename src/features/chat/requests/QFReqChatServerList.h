#pragma once

#include "net/IProtocol.h"

namespace gh {

// Where the chat server is, and the key with which the player logs in there.
struct QFReqChatServerList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
