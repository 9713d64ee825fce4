#pragma once

#include <cstdint>
#include <vector>

#include "features/jewels/JewelBatchInfoManager.h"
#include "net/IProtocol.h"

namespace gh {

// Raises one jewel by a level, or carries out a whole plan of such steps. Each step uses up three jewels.
struct QFReqJewelPowerup : IProtocol {
    enum class JEWEL_POWERUP_TYPE { NORMAL = 0, BATCH = 1 };

    // What one step has done.
    struct ReqJewelPowerUpInfo {
        int64_t jewe_id_base = 0;
        std::vector<int64_t> jewel_id_material;  // At least three; 0 for one that the reply does not name.
        int32_t jewel_powerup_level = 0;
        int32_t jewel_powerup_skill = 0;  // The legend group, or 0.
    };

    static JEWEL_POWERUP_TYPE powerUpType;  // The sender sets it; it tells which screen waits for the reply.

    // A step that lacks one of its jewels is left out.
    static void MakePacket(JSONObject& json, const std::vector<JewelBatchInfoManager::JewelPowerUpInfo>& plan);
    static void MakePacket(JSONObject& json, int64_t baseId, const std::vector<int64_t>& materialIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    // Applies the results to the player's jewels. After a batch, its result popup does so when it closes.
    static void CheckJewelPowerup(const std::vector<ReqJewelPowerUpInfo>& results);
};

}  // namespace gh
