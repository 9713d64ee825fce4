#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Base of the guild records that are fetched from the server.
class GuildPacketInfo {
public:
    virtual ~GuildPacketInfo() = default;

    virtual void InitDataCompleted() { Pending("GuildPacketInfo::InitDataCompleted"); }
    // Has the background refresh fetch it again.
    virtual void RequestPacket() { Pending("GuildPacketInfo::RequestPacket"); }
};

}  // namespace gh
