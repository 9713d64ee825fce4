#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The pets that lead the player's village.
struct QFReqPetBossSetting : IProtocol {
    static void MakePacket(JSONObject& json) { Pending("QFReqPetBossSetting::MakePacket", json); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqReqPetBossSetting(json, netResult); }
    static void ReqReqPetBossSetting(JSONRef, QFNetResult&) { Pending("QFReqPetBossSetting::ReqReqPetBossSetting"); }
};

}  // namespace gh
