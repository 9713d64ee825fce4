#pragma once

#include "net/IProtocol.h"

namespace gh {

// Starts an arena match, or a revenge, against the opponent in BattleInfo.
struct QFReqBattleStartPVP : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, const JSONObject& abilities);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
