/*
 * Keeps the lists of guilds open to a player: invitations and recommendations. Both are filled by
 * SetGuilds and differ in their request, refresh time and reply field; only the invitations are
 * sorted.
 */
#include "features/guild/GuildListInfo.h"

#include <algorithm>
#include <tuple>

#include "data/schema/GeneralRows.h"
#include "features/guild/requests/GuildListRequests.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"

namespace gh {

void GuildListInfo::Init() {
    GuildRefreshTimeInfo::Init();
    guilds.clear();
}

// Replaces the whole list with new objects. A guild pointer obtained earlier stays valid, but it
// no longer belongs to the list and gets no further changes from it.
void GuildListInfo::SetGuilds(JSONRef list) {
    guilds.clear();
    ReceivePacket();
    for (const JSONRef block : CommonPacket::Elements(list)) {
        const auto& guild = guilds.emplace_back(std::make_shared<GuildTotalInfo>());
        guild->guild_info.SetJsonToData(block, "guild_guild_info");
        // Without a time the guild gets 0 and so comes after the dated ones among the invitations.
        guild->guild_request_time = CommonPacket::TimeStampOr(block["guild_request_time"], 0);
    }
}

GuildListInfo::Guild GuildListInfo::GetGuildInfoByGuildId(int32_t guildId) const {
    const auto found =
        std::ranges::find(guilds, guildId, [](const Guild& guild) { return guild->guild_info.guild_id; });
    return found == guilds.end() ? nullptr : *found;
}

void GuildListInfo::Remove(int32_t guildId) {
    std::erase_if(guilds, [guildId](const Guild& guild) { return guild->guild_info.guild_id == guildId; });
}

// --- Invitations

FindGuildInfo::FindGuildInfo()
    : GuildListInfo([] { return QFNetwork::RequestPacketByUnLock<QFReqGuildRequestUserRecvList>(); },
                    &GeneralProtocol::guild_refresh_time_receive) {}

void FindGuildInfo::SetRecvInfo(JSONRef reply) {
    SetGuilds(reply["user_request_recv_list"]);
    // The negated time puts the latest first, and equal times go by the smaller id: (200, id 9),
    // (200, id 4), (300, id 7) become 7, 4, 9.
    std::ranges::sort(guilds, {}, [](const Guild& guild) {
        return std::tuple(-guild->guild_request_time, guild->guild_info.guild_id);
    });
}

// --- Recommendations

RecommendGuildInfo::RecommendGuildInfo()
    : GuildListInfo([] { return QFNetwork::RequestPacketByUnLock<QFReqGuildRecommendList>(); },
                    &GeneralProtocol::guild_refresh_time_recommend) {}

}  // namespace gh
