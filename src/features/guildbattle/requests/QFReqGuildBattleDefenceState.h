#pragma once

#include "engine/base/Pending.h"
#include "features/guild/GuildDataManager.h"
#include "net/IProtocol.h"

namespace gh {

// The player's own guild in the running guild battle.
struct QFReqGuildBattleDefenceState : IProtocol {
    static void MakePacket(JSONObject& json) {
        json.AddField("guild_id", GuildDataManager::myGuildInfo().userInfo.guild_id);
    }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqGuildBattleDefenceState::ReceivePacket"); }
};

}  // namespace gh
