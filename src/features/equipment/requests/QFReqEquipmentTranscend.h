#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Joins a piece into another, which may gain by it. With useBless 1 it is paid with blessed stones.
struct QFReqEquipmentTranscend : IProtocol {
    static constexpr std::string_view kNeeds[] = {"equipment", "equipment.equipment_id"};

    static void MakePacket(JSONObject& json, int64_t targetId, int64_t materialId, int32_t useBless);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
