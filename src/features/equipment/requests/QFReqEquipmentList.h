#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's equipment. The jewels must be known already.
struct QFReqEquipmentList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static void ReqEquipmentList(JSONRef json, QFNetResult& netResult);  // Tells no screen.
};

}  // namespace gh
