#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Gives souls of one kind away for others, which the server chooses.
struct QFReqUnitAdvancesExchangeSoul : IProtocol {
    static void MakePacket(JSONObject& json, int32_t soulRscId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
