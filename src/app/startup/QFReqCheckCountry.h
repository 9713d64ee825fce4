#pragma once

#include "net/IProtocol.h"

namespace gh {

// The first request of a run: the player's country, from which the server is chosen.
struct QFReqCheckCountry : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
