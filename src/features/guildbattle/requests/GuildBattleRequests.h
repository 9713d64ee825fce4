#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

// What a member, or the leader, does for the guild battle outside the fights.
namespace gh {

// Who is to defend the bases on the next day.
struct QFReqGuildBattleDefenceMemberSelect : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& userIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The heroes whom a mate who defends a base lends.
struct QFReqGuildBattleDispatchInfo : IProtocol {
    static void MakePacket(JSONObject& json, int64_t defenderId) { json.AddField("defence_user_id", defenderId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The guild's rank, which the preview of the rewards shows.
struct QFReqGuildBattleRankStateGuild : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The reward for the last season.
struct QFReqRankRewardGuild : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- Switch between taking part each day and only when somebody says so

struct QFReqGuildBattleJoinAutoGuild : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildBattleJoinAutoMember : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
