#pragma once

#include "app/AtLogout.h"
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

    enum class BATTLE_CHECK_TYPE { DAMAGE_OVER = 0, SPECIFIC_DAMAGE_777 = 777 };

    static int32_t GetBattleDamage(BATTLE_CHECK_TYPE type) {
        Pending("GuildDataManager::GetBattleDamage", type);
        return 0;
    }
    static void AddBattleDamage(int32_t damage) { Pending("GuildDataManager::AddBattleDamage", damage); }
    static void Clear() { Pending("GuildDataManager::Clear"); }
    static void NetInitPacket() { Pending("GuildDataManager::NetInitPacket"); }
    static void UpdateGuildPacket() { Pending("GuildDataManager::UpdateGuildPacket"); }
    static void ClearBattleCheck() { Pending("GuildDataManager::ClearBattleCheck"); }
};

inline const AtLogout kForgetGuild(GuildDataManager::Clear);

}  // namespace gh
