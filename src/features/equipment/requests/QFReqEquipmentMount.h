#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Puts a piece on a hero, in the place of the one of its type. A piece that another hero wears is taken off first.
struct QFReqEquipmentMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId, int64_t equipmentId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
