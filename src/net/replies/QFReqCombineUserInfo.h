#pragma once

#include "net/IProtocol.h"

namespace gh {

// The account's notification settings and the times of the leagues.
struct QFReqCombineUserInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
