#pragma once

#include "net/IProtocol.h"

namespace gh {

// Reads the account's notification settings.
struct QFReqPushSettingInfo : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqPushSettingInfo(json, netResult); }
    static void ReqPushSettingInfo(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
