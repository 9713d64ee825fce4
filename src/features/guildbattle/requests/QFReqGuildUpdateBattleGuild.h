#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Has the server move the guild on to the new day or week of the guild battle.
struct QFReqGuildUpdateBattleGuild : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildUpdateBattleGuild::ReceivePacket"); }
};

}  // namespace gh
