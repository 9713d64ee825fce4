#pragma once

#include "engine/base/Pending.h"
#include "net/ServerType.h"

namespace gh {

// Base of the blocks of guild battle data, each of which is fetched from one server.
class GuildBattleSimpleData {
public:
    virtual ~GuildBattleSimpleData() = default;

    void SendPacketByUnLock() { Pending("GuildBattleSimpleData::SendPacketByUnLock"); }
    void SetServerType(SERVER_TYPE serverType) { Pending("GuildBattleSimpleData::SetServerType", serverType); }
};

}  // namespace gh
