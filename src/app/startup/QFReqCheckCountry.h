#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The first request of a run: the player's country, from which the server is chosen.
struct QFReqCheckCountry : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqCheckCountry::ReceivePacket"); }
};

}  // namespace gh
