#pragma once

#include <cstdint>

#include "features/guild/screens/GuildInfoPopupUI.h"
#include "net/IProtocol.h"

namespace gh {

// A guild with its members.
struct QFReqOpenGuildManageState : IProtocol {
    static inline auto infoType = GUILD_INFO_TYPE::NONE;  // Why it is asked for; set it just before.

    static void MakePacket(JSONObject& json, int32_t guildId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
