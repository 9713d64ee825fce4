#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The posts on the guild's board.
struct QFReqBoardGuildList : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqBoardGuildList::ReceivePacket"); }
};

}  // namespace gh
