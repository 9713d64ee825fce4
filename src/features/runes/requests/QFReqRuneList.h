#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's runes.
struct QFReqRuneList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static void ReqRuneList(JSONRef json, QFNetResult& netResult);  // Tells no screen.
};

}  // namespace gh
