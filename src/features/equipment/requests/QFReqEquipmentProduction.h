#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Makes a piece of equipment from cores, by a recipe.
struct QFReqEquipmentProduction : IProtocol {
    static constexpr std::string_view kNeeds[] = {"created_equipment.equipment_id"};

    static void MakePacket(JSONObject& json, int32_t recipe);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
