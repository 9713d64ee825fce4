#include "features/guild/requests/QFReqOpenGuildManageState.h"

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"
#include "features/guild/GuildDataManager.h"
#include "net/QFServerManager.h"

namespace gh {
namespace {

const ResetAtRunEnd registered(QFReqOpenGuildManageState::infoType);

}  // namespace

void QFReqOpenGuildManageState::MakePacket(JSONObject& json, int32_t guildId) {
    json.AddField("my_server_id", QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer()));
    json.AddField("guild_id", guildId);
}

void QFReqOpenGuildManageState::ReceivePacket(JSONRef json, QFNetResult&) {
    if (infoType == GuildInfoPopupUI::GUILD_MEMBER_MISSION)
        GuildDataManager::myGuildInfo().SetMemberInfo(json["guild_guild_unit"]);
    else
        Pending("GuildInfoPopupUI::Open");
}

}  // namespace gh
