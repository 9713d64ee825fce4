#pragma once

#include "net/IProtocol.h"
#include "net/QFNetwork.h"

// What the servers tell of the guild battle. Each reply fills one of the data blocks, which asks for it.
namespace gh {

template <class Request>
QFNetResultPtr AskServer(SERVER_TYPE server, bool isLocked) {
    return isLocked ? QFNetwork::RequestPacketByServerId<Request>(server)
                    : QFNetwork::RequestPacketByUnLockServerId<Request>(server);
}

// --- The two guilds

struct QFReqGuildBattleDefenceState : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The guild that is attacked, from its own server.
struct QFReqGuildBattleOffenceState : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The parties that defend the bases of either.
struct QFReqOpenGuildBattleStateParty : IProtocol {
    static void MakePacket(JSONObject& json, int64_t guildId, const JSONObject& defenders);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- A new day or week has begun, and the server waits to be told so. Then the guild is asked for anew.

struct QFReqGuildUpdateBattleGuild : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildUpdateBattleMember : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// For the guild that is attacked, on its server.
struct QFReqGuildUpdateBattleGuildOffence : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// --- For one screen each

// The mates who may defend a base.
struct QFReqGuildBattleDefenceMemberTarget : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildBattleLogList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqGuildBattleRankStateTop : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
