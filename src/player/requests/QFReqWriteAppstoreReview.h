#pragma once

#include "net/IProtocol.h"

namespace gh {

// Records that the player went to review the game in the store.
struct QFReqWriteAppstoreReview : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
