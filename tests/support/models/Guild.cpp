/*
 * Tells the player's guild in four models: membership and members, missions, shop, and
 * invitations. They read the shared data of GuildDataManager and change nothing themselves.
 * Membership decides much of it: the shop is told to members alone, the invitations to those
 * without a guild, so at most one of these two has entries.
 */
#include "data/schema/GuildRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel guild("guild", [] {
    const MyGuildInfo& own = GuildDataManager::myGuildInfo();
    auto told =
        JSONObject::Object({{"membership", ToJSON(own.userInfo)}, {"finished", own.guildMissionData.mission_done}});
    // Membership itself is told in either case; without one, the "guild" field is missing rather
    // than empty.
    if (own.userInfo.IsMember()) told.AddField("guild", ToJSON(own.guildInfo));
    auto members = JSONObject::Object();
    for (const auto& member : own.MemberList) {
        AddThing(members, member->userid,
                 JSONObject::Object({{"name", member->username}, {"rank", member->join_state}}));
    }
    told.AddField("members", members);
    return told;
});

// Without what the player has done for a mission that is not completed yet, for the server does not know it.
const ClientModel missions("guild missions", [] {
    const MyGuildInfo& own = GuildDataManager::myGuildInfo();
    auto told = JSONObject::Object();
    for (const MissionInfoInstance& mission : own.mission_info_list) {
        // The mission's id is read through this pointer, so an entry without a mission has to be
        // skipped first.
        if (!mission.mission_info) continue;
        told.AddField(std::to_string(mission.mission_unit_index),
                      JSONObject::Object({{"id", mission.mission_info->guild_mission_id},
                                          {"done", mission.mission_done_count},
                                          {"joined", mission.mission_join},
                                          {"rewarded", mission.mission_reward}}));
    }
    for (const GuildMissionLineInfo& line : own.mission_line_list) {
        if (line.isMissionLineDone())
            told.AddField("line " + std::to_string(line.mission_line_index), line.mission_line_reward);
    }
    return told;
});

// Tells how often each item was bought; outside a guild the object stays empty, whatever the item
// list still holds.
const ClientModel guildShop("guild shop", [] {
    auto told = JSONObject::Object();
    if (!GuildDataManager::myGuildInfo().userInfo.IsMember()) return told;
    for (const GuildMarketItem& item : GuildDataManager::guildMarketInfoList().itemList)
        AddThing(told, item.goods_id, item.buy_count);
    return told;
});

// The check is the reverse of the shop's: a member gets an empty object even if the list of found
// guilds is filled.
const ClientModel invitations("guild invitations", [] {
    auto told = JSONObject::Object();
    if (GuildDataManager::myGuildInfo().userInfo.IsMember()) return told;
    for (const auto& guild : GuildDataManager::findGuildInfo().guilds)
        AddThing(told, guild->guild_info.guild_id, guild->guild_request_time);
    return told;
});

}  // namespace
}  // namespace gh
