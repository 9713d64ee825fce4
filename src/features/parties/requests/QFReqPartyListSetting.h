#pragma once

#include <vector>

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

class Party;

// Stores parties on the server.
struct QFReqPartyListSetting : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<const Party*>& parties);
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqPartyListSetting::ReceivePacket"); }
};

}  // namespace gh
