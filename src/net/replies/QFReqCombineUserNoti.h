#pragma once

#include "net/IProtocol.h"

namespace gh {

// What the marks in the village are made from.
struct QFReqCombineUserNoti : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
