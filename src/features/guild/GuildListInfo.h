#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/guild/GuildRefreshTimeInfo.h"
#include "features/guild/GuildTotalInfo.h"

namespace gh {

// Guilds that a player without one may join. Their members are known once the player has looked at them.
class GuildListInfo : public GuildRefreshTimeInfo {
public:
    using Guild = std::shared_ptr<GuildTotalInfo>;

    std::vector<Guild> guilds;

    void Init();
    Guild GetGuildInfoByGuildId(int32_t guildId) const;  // Or none.

protected:
    using GuildRefreshTimeInfo::GuildRefreshTimeInfo;
    void SetGuilds(JSONRef list);
    void Remove(int32_t guildId);
};

// Those that have invited the player. The last invitation comes first.
class FindGuildInfo : public GuildListInfo {
public:
    FindGuildInfo();

    void SetRecvInfo(JSONRef reply);
    void RemoveRecvInfo(int32_t guildId) { Remove(guildId); }
};

// Those that the server recommends, and the player has not asked yet.
class RecommendGuildInfo : public GuildListInfo {
public:
    RecommendGuildInfo();

    void SetRecommendInfo(JSONRef reply) { SetGuilds(reply["recommend_guild_list"]); }
    void RemoveRecommendInfo(int32_t guildId) { Remove(guildId); }
};

}  // namespace gh
