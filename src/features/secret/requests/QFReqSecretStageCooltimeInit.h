#pragma once

#include "net/IProtocol.h"

namespace gh {

// Ends the rest that heroes and pets need after a secret dungeon, for diamonds.
struct QFReqSecretStageCooltimeInit : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
