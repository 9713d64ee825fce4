#pragma once

#include <cstdint>
#include <vector>

#include "features/guild/GuildMissionTypes.h"
#include "net/IProtocol.h"

// The guild's missions: what the player has done for them, and what that earns. The server numbers missions and lines
// from 1.
namespace gh {

struct RequestOfOwnGuild : IProtocol {
    static void MakePacket(JSONObject& json);
};

struct QFReqGuildMissionState : RequestOfOwnGuild {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Tells which missions the player has completed.
struct QFReqGuildMemberMissionAction : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<int32_t>& missions);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Takes the reward of completed missions, of one line, or of taking part.
struct QFReqGuildMemberMissionReward : IProtocol {
    static void MakePacket(JSONObject& json, QFGuild::MISSION_REWARD_TYPE type,
                           const std::vector<int32_t>& numbers = {});
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Finishes the period's bingo.
struct QFReqGuildMemberMissionFinish : RequestOfOwnGuild {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The guilds that finished the last period's bingo first.
struct QFReqGuildMissionFinishList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// After a period's end they have the server begin the next one, for the guild and for the player.
struct QFReqGuildUpdateMissionGuild : RequestOfOwnGuild {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqGuildUpdateMissionMember : QFReqGuildUpdateMissionGuild {};

}  // namespace gh
