#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's jewels.
struct QFReqJewelList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static void ReqJewelList(JSONRef json, QFNetResult& netResult);  // Tells no screen.
};

}  // namespace gh
