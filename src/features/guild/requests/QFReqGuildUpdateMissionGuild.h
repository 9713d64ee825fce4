#pragma once

#include "engine/base/Pending.h"
#include "features/guild/GuildDataManager.h"
#include "net/IProtocol.h"

namespace gh {

// Has the server begin the guild's new mission period.
struct QFReqGuildUpdateMissionGuild : IProtocol {
    static void MakePacket(JSONObject& json) {
        json.AddField("guild_id", GuildDataManager::myGuildInfo().userInfo.guild_id);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildUpdateMissionGuild::ReceivePacket"); }
};

}  // namespace gh
