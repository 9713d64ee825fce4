#pragma once

#include "engine/base/Pending.h"
#include "features/guild/GuildDataManager.h"
#include "net/IProtocol.h"
#include "net/QFServerManager.h"

namespace gh {

// Has the opponent's server move the attacked guild on to the new day or week.
struct QFReqGuildUpdateBattleGuildOffence : IProtocol {
    static void MakePacket(JSONObject& json) {
        json.AddField("my_server_id",
                      QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer()));
        json.AddField("guild_id",
                      GuildDataManager::guildBattleInfo().guild_my_info.guild_battle_guild.guild_id_offence);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildUpdateBattleGuildOffence::ReceivePacket"); }
};

}  // namespace gh
