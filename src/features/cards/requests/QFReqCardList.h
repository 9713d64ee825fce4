#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's cards.
struct QFReqCardList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static void ReqCardList(JSONRef json, QFNetResult& netResult);  // Tells no screen.
};

}  // namespace gh
