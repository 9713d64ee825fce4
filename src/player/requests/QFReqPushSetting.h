#pragma once

#include "net/IProtocol.h"

namespace gh {

// Stores the account's notification settings; the reply repeats them as they were stored.
struct QFReqPushSetting : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
