#pragma once

#include <cstdint>

#include "net/IProtocol.h"

namespace gh {

// Takes a hero's card off, for a price.
struct QFReqCardUNMount : IProtocol {
    static void MakePacket(JSONObject& json, int64_t unitId);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
