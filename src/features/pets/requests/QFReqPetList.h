#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's pets, and which of them lead the village.
struct QFReqPetList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqPetList(json, netResult); }
    static void ReqPetList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
