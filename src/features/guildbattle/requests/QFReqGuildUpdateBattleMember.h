#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Has the server move the player on to the new day or week of the guild battle.
struct QFReqGuildUpdateBattleMember : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildUpdateBattleMember::ReceivePacket"); }
};

}  // namespace gh
