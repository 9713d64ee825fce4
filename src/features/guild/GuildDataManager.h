#pragma once

#include "engine/base/Pending.h"

namespace gh {

// All that the client knows about guilds.
class GuildDataManager {
public:
    static void Clear() { Pending("GuildDataManager::Clear"); }
    static void NetInitPacket() { Pending("GuildDataManager::NetInitPacket"); }
    static void UpdateGuildPacket() { Pending("GuildDataManager::UpdateGuildPacket"); }
};

}  // namespace gh
