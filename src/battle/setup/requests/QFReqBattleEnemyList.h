#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// The waves of a tower floor, for the tower's preview.
struct QFReqBattleEnemyList : IProtocol {
    static void MakePacket(JSONObject& json, int32_t stageId, int32_t floor);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
