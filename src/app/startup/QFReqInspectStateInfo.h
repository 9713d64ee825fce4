#pragma once

#include "net/IProtocol.h"

namespace gh {

// Asks a server under maintenance how long it will last, and tells the player.
struct QFReqInspectStateInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
