#pragma once

#include "net/IProtocol.h"

namespace gh {

// Resets the account to a new one, and logs out.
struct QFReqInitializeUser : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
