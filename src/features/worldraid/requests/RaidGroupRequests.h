#pragma once

#include <cstdint>

#include "net/IProtocol.h"
#include "net/QFNetwork.h"

// What other servers know of the world raid.
namespace gh {

// --- To the server that all regions share

// A group with its members: the player's own, or one of the ranking.
struct QFReqCommonRaidGroupInfo : IProtocol {
    static void MakePacket(JSONObject& json, int64_t groupId) { json.AddField("target_group_id", groupId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    static QFNetResultPtr AskForMine();  // Holds the player's input.
    static QFNetResultPtr AskForMineQuietly();
};

struct QFReqCommonRaidRankStateTop : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult&) override;

    static QFNetResultPtr AskQuietly();
};

// Whether the group may see the parties of the player's battles.
struct QFReqCommonRaidMemberInfoUpdate : IProtocol {
    static void MakePacket(JSONObject& json, int32_t serverId, bool isShared) {
        json.AddField("server_id", serverId);
        json.AddField("open_log_state", isShared ? 1 : 0);
    }
    void ReceivePacket(JSONRef json, QFNetResult&) override;

    static QFNetResultPtr Ask(bool isShared);
};

// --- To the member's own server

// The battles of a member of the player's group, with the parties.
struct QFReqOpenRaidMemberLogUnitInfo : IProtocol {
    static void MakePacket(JSONObject& json, int64_t userId) { json.AddField("target_user_id", userId); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    static QFNetResultPtr AskAbout(int64_t userId, int32_t serverId);
};

}  // namespace gh
