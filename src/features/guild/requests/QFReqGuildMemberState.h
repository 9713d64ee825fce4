#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's guild, with its members and missions.
struct QFReqGuildMemberState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
