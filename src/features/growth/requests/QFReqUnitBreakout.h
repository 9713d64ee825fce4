#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Lets a hero transcend with another. The hall's action gets a TranscendedHero.
struct QFReqUnitBreakout : IProtocol {
    static void MakePacket(JSONObject& json, int64_t target, int64_t material);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
