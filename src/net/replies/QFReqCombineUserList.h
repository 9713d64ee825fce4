#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's parties, collection, friends and secret dungeons.
struct QFReqCombineUserList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
