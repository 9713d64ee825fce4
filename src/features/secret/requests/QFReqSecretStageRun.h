#pragma once

#include <cstdint>

#include "features/secret/requests/SecretAttack.h"
#include "net/IProtocol.h"

namespace gh {

// An attack on a secret dungeon, whose damage the server works out. Its reply opens the show of the battle.
struct QFReqSecretStageRun : IProtocol {
    static void MakePacket(JSONObject& json, int64_t ownerId, int64_t stageId, const SecretAttack& attack);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The attack of the present turn on an event's dungeon, which pays at once.
struct QFReqSecretStageEventRun : IProtocol {
    static void MakePacket(JSONObject& json, int64_t eventId, const SecretAttack& attack);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
