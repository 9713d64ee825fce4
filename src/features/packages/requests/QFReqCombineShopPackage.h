#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's state of all kinds of packages but those of events.
class QFReqCombineShopPackage : public IProtocol {
public:
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
