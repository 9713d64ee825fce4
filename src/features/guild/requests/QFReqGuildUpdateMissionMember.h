#pragma once

#include "engine/base/Pending.h"
#include "features/guild/GuildDataManager.h"
#include "net/IProtocol.h"

namespace gh {

// Has the server begin the player's new mission period.
struct QFReqGuildUpdateMissionMember : IProtocol {
    static void MakePacket(JSONObject& json) {
        json.AddField("guild_id", GuildDataManager::myGuildInfo().userInfo.guild_id);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildUpdateMissionMember::ReceivePacket"); }
};

}  // namespace gh
