#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/PerRun.h"
#include "features/guild/GuildListInfo.h"
#include "features/guild/GuildMarketInfoList.h"
#include "features/guild/GuildMissionTopRank.h"
#include "features/guild/GuildRecvInfo.h"
#include "features/guild/MyGuildInfo.h"
#include "features/guildbattle/GuildBattleDataManager.h"

namespace gh {

// All that the client knows about guilds.
class GuildDataManager {
public:
    static MyGuildInfo& myGuildInfo() { return PerRun<MyGuildInfo>(); }
    static GuildRecvInfo& recvGuildInfo() { return PerRun<GuildRecvInfo>(); }
    static FindGuildInfo& findGuildInfo() { return PerRun<FindGuildInfo>(); }
    static RecommendGuildInfo& recommendGuildInfo() { return PerRun<RecommendGuildInfo>(); }
    static GuildMarketInfoList& guildMarketInfoList() { return PerRun<GuildMarketInfoList>(); }
    static GuildBattleDataManager& guildBattleInfo() { return PerRun<GuildBattleDataManager>(); }
    static GuildBattleMyData& guildBattleMyInfo() { return guildBattleInfo().guild_my_info; }
    // In the order of their ranks.
    static std::vector<GuildMissionTopRank>& guildMissionTopRank() {
        return PerRun<std::vector<GuildMissionTopRank>>();
    }

    // Every record of that player among the members and applicants; there may be several, or none.
    static std::vector<std::shared_ptr<GuildMember>> GetGuildMemberFromAll(int32_t serverId, int64_t userId);

    static void Clear();
    static void NetInitPacket();      // At the login: marks all but the own guild, which is asked for by then.
    static void UpdateGuildPacket();  // On each tick: fetches what was marked.

    // --- The player's blows in the present battle, for the guild missions

    enum class BATTLE_CHECK_TYPE { DAMAGE_OVER = 0, DAMAGE_ACC = 1, SPECIFIC_DAMAGE_777 = 777 };

    static void AddBattleDamage(int32_t damage);
    static int32_t GetBattleDamage(BATTLE_CHECK_TYPE type);  // The hardest, all together, or 777 if one was just that.
    static void ClearBattleCheck();
};

}  // namespace gh
