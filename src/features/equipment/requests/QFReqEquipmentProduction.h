#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Makes a piece of equipment from cores, by a recipe.
struct QFReqEquipmentProduction : IProtocol {
    static void MakePacket(JSONObject& json, int32_t recipe);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
