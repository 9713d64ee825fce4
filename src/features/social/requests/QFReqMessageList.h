#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's mail.
struct QFReqMessageList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqMessageList(json, netResult); }
    static void ReqMessageList(JSONRef json, QFNetResult& netResult);
    static void Fetch();  // For a letter that has come. The player's input goes on.
};

}  // namespace gh
