#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's place in a guild.
struct QFReqGuildMemberState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildMemberState::ReceivePacket"); }
};

}  // namespace gh
