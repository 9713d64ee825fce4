/*
 * Asks for one guild and files the answer by infoType, which the caller sets before sending. The
 * packet does not carry that reason, so infoType must stay as it is until the answer has been
 * read. For GUILD_MEMBER_MISSION the members go into the own guild's record; otherwise a record is
 * found or made, filled and shown in a popup.
 */
#include "features/guild/requests/QFReqOpenGuildManageState.h"

#include <memory>

#include "app/AtLogout.h"
#include "engine/base/PerRun.h"
#include "features/guild/GuildDataManager.h"
#include "net/QFServerManager.h"

namespace gh {
namespace {

const AtLogout forgetWhy(QFReqOpenGuildManageState::infoType);

// The record on whose list the guild stands, so that the next look needs no question. None when it has left that list.
std::shared_ptr<GuildTotalInfo> RecordFor(int32_t guildId) {
    using enum GUILD_INFO_TYPE;
    switch (QFReqOpenGuildManageState::infoType) {
        case GUILD_REQUEST: return GuildDataManager::findGuildInfo().GetGuildInfoByGuildId(guildId);
        case GUILD_RECOMMEND: return GuildDataManager::recommendGuildInfo().GetGuildInfoByGuildId(guildId);
        // Guilds from these three are looked up in no list; each answer gets a fresh record, kept
        // alive by its shared pointer.
        case GUILD_MISSION_TOP:
        case GUILD_BATTLE_RECORD:
        case GUILD_BATTLE_RANK: return std::make_shared<GuildTotalInfo>();
        default: return nullptr;
    }
}

}  // namespace

void QFReqOpenGuildManageState::MakePacket(JSONObject& json, int32_t guildId) {
    json.AddField("my_server_id", QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer()));
    json.AddField("guild_id", guildId);
}

void QFReqOpenGuildManageState::ReceivePacket(JSONRef json, QFNetResult&) {
    if (infoType == GUILD_INFO_TYPE::GUILD_MEMBER_MISSION)
        return GuildDataManager::myGuildInfo().SetMemberInfo(json["guild_guild_unit"]);
    const auto guild = RecordFor(json["guild_guild_info"]["guild_id"].Int32());
    // Without a record there is nothing to fill, and no popup opens.
    if (!guild) return;
    guild->SetGuildTotalInfo(json);
    GuildInfoPopupUI::Open(infoType, guild);
}

}  // namespace gh
