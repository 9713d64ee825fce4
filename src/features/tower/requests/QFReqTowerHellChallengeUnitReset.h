#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Draws the heroes who may fight on a new floor of the hell mode.
struct QFReqTowerHellChallengeUnitReset : IProtocol {
    static void MakePacket(JSONObject& json, int32_t floor);
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

// Draws all of them anew, or the one of a slot, for the price of the day's next draw.
struct QFReqTowerHellChallengeUnitResetForced : IProtocol {
    static void MakePacket(JSONObject& json, int32_t resetType, int32_t slotId, int32_t floor);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
