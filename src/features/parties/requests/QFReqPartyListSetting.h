#pragma once

#include <vector>

#include "net/IProtocol.h"

namespace gh {

class Party;

// Stores parties on the server.
struct QFReqPartyListSetting : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<const Party*>& parties);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
