#pragma once

#include <string_view>

#include "net/IProtocol.h"

// Finding a guild.
namespace gh {

// Those that have invited the player.
struct QFReqGuildRequestUserRecvList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Those that the server recommends.
struct QFReqGuildRecommendList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The one of that name.
struct QFReqGuildManageSearch : IProtocol {
    static void MakePacket(JSONObject& json, std::string_view name) { json.AddField("guild_name", name); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
