#pragma once

#include <cstdint>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Puts equipment into a slot of the card maker, which uses it up.
struct QFReqCardMakerSave : IProtocol {
    static void MakePacket(JSONObject& json, int32_t makerIndex, const std::vector<int64_t>& equipmentIds);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
