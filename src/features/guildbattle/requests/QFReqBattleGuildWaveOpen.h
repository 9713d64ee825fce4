#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Tells the server that the attack has reached the next wave of a base.
struct QFReqBattleGuildWaveOpen : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBattleGuildWaveOpen::ReceivePacket"); }
};

}  // namespace gh
