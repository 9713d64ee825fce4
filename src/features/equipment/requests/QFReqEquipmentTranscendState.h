#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's bonus rates for transcending equipment.
struct QFReqEquipmentTranscendState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    static void ReqEquipmentTrascendState(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
