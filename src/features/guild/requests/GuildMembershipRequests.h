#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "features/guild/GuildState.h"
#include "features/guild/requests/GuildMissionRequests.h"

// Founding, joining, leading and leaving a guild.
namespace gh {

class GuildInfo;
struct GuildMember;

// --- One's own place

// Takes the name, the introduction, the join condition and the mark.
struct QFReqGuildManageCreate : IProtocol {
    static void MakePacket(JSONObject& json, const GuildInfo& guild);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildManageDelete : RequestOfOwnGuild {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildMemberWithdraw : RequestOfOwnGuild {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Asks a guild. Its managers, by their platform ids, hear of it.
struct QFReqGuildRequestUserSend : IProtocol {
    static void MakePacket(JSONObject& json, int32_t guildId, const std::vector<int64_t>& managers);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Follows a guild's invitation.
struct QFReqGuildRequestUserAccept : IProtocol {
    static void MakePacket(JSONObject& json, int32_t guildId) { json.AddField("guild_id", guildId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- For those who lead it

struct QFReqGuildManageModify : IProtocol {
    static void MakePacket(JSONObject& json, const GuildInfo& settings, GuildState::GUILD_MODIFY_TYPE changed);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildManageMember : IProtocol {
    static void MakePacket(JSONObject& json, GuildState::GUILD_MANAGE_TYPE deed, int64_t userId, int64_t platformId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Asks for the place of a leader who has long been away.
struct QFReqGuildMemberDelegate : RequestOfOwnGuild {
    static void MakePacket(JSONObject& json, int64_t leaderId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Who wants to join it.
struct QFReqGuildRequestGuildRecvList : RequestOfOwnGuild {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Invites a player,
struct QFReqGuildRequestGuildSend : RequestOfOwnGuild {
    static void MakePacket(JSONObject& json, int64_t userId, int64_t platformId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// takes one who has asked,
struct QFReqGuildRequestGuildAccept : RequestOfOwnGuild {
    static void MakePacket(JSONObject& json, int64_t userId, int64_t platformId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// or refuses some of them.
struct QFReqGuildRequestGuildDelete : RequestOfOwnGuild {
    static void MakePacket(JSONObject& json, const std::vector<int64_t>& userIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
