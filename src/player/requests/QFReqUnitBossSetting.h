#pragma once

#include <cstdint>

#include "lobby/VillageUnitManager.h"
#include "net/IProtocol.h"

namespace gh {

// Stores the representative hero and the heroes in the village. It always sends both.
struct QFReqUnitBossSetting : IProtocol {
    using BOSS_SETTING_TYPE = VillageUnitManager::BOSS_SETTING_TYPE;

    // The hero counts only when the representative is being set.
    static void MakePacket(JSONObject& json, BOSS_SETTING_TYPE type, int64_t unitId = 0);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
