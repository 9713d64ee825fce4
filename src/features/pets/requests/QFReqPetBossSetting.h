#pragma once

#include "net/IProtocol.h"

namespace gh {

// Stores the leader pets as they are in QFPetRepresentDB.
struct QFReqPetBossSetting : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqReqPetBossSetting(json, netResult); }
    static void ReqReqPetBossSetting(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
