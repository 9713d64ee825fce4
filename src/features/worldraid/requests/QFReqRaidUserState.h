#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The world raid's schedule and dungeon, and the player's record in it.
struct QFReqRaidUserState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqRaidUserState::ReceivePacket"); }
};

}  // namespace gh
