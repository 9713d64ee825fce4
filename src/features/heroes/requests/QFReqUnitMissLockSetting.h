#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Tells the server that the player has locked a hero (1) or unlocked it (0).
struct QFReqUnitMissLockSetting : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int32_t lockState) {
        json.AddField("unit_id", unitId);
        json.AddField("lock_state", lockState);
    }
};

}  // namespace gh
