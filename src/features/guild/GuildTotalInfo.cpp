/*
 * Fills a guild and its member list from a server reply and answers questions about the members.
 * SetGuildTotalInfo replaces the former members and sorts them; the other methods read that list
 * and cope with an empty one.
 */
#include "features/guild/GuildTotalInfo.h"

#include <algorithm>
#include <tuple>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/GuildMember.h"
#include "net/replies/Reading.h"
#include "ui/LocalizedText.h"

namespace gh {

using JoinState = GuildState::GUILD_JOIN_STATE;

void GuildTotalInfo::SetGuildTotalInfo(JSONRef reply) {
    guild_info.SetJsonToData(reply, "guild_guild_info");
    // A reply without a server ID is taken to be about the player's own server.
    const int32_t serverId = reply["server_id"].Int32Or(UserDB::MyServerId());
    member_Info.clear();
    for (const JSONRef block : CommonPacket::Elements(reply["guild_guild_unit"]))
        member_Info.emplace_back(std::make_shared<GuildMember>())->SetJsonToData(block, serverId);
    // Negated values sort downwards: level 50 comes before 40, and of two at level 50 the later
    // login comes first.
    std::ranges::stable_sort(
        member_Info, {}, [](const Member& member) { return std::tuple(-member->user_level, -member->LastLogin()); });
}

GuildTotalInfo::Member GuildTotalInfo::LeaderInfo() const {
    const auto leader =
        std::ranges::find(member_Info, JoinState::LEADER, [](const Member& member) { return member->join_state; });
    return leader == member_Info.end() ? nullptr : *leader;
}

std::vector<int64_t> GuildTotalInfo::ManagerPlatformIds() const {
    std::vector<int64_t> ids;
    // One pass for each rank puts the leader first, wherever the members stand in the list. Within
    // a rank the list's order stays.
    for (const JoinState rank : {JoinState::LEADER, JoinState::SENIOR}) {
        for (const Member& member : member_Info) {
            if (member->join_state == rank) ids.push_back(member->platform_uid);
        }
    }
    return ids;
}

std::string GuildTotalInfo::GuildMemberText() const {
    return LocalizedText::Get("Common_GuildMemberNumber", member_Info.size(), Game::RSC().general->guild_limit_user);
}

}  // namespace gh
