#pragma once

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/guild/MyGuildInfo.h"
#include "features/guildbattle/GuildBattleDataManager.h"

namespace gh {

// All that the client knows about guilds.
class GuildDataManager {
public:
    static MyGuildInfo& myGuildInfo() { return PerRun<MyGuildInfo>(); }
    static GuildBattleDataManager& guildBattleInfo() { return PerRun<GuildBattleDataManager>(); }

    static void Clear() { Pending("GuildDataManager::Clear"); }
    static void NetInitPacket() { Pending("GuildDataManager::NetInitPacket"); }
    static void UpdateGuildPacket() { Pending("GuildDataManager::UpdateGuildPacket"); }
};

}  // namespace gh
