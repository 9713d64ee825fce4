#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's bonus rates for transcending equipment.
struct QFReqEquipmentTranscendState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqEquipmentTrascendState(json, netResult); }
    static void ReqEquipmentTrascendState(JSONRef, QFNetResult&) {
        Pending("QFReqEquipmentTranscendState::ReqEquipmentTrascendState");
    }
};

}  // namespace gh
