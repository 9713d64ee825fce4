#pragma once

#include "net/IProtocol.h"

namespace gh {

// Buys more slots for equipment.
struct QFReqEquipmentSlotExpand : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
