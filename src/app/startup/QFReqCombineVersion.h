#pragma once

#include "app/startup/QFReqCheckVersion.h"
#include "net/IProtocol.h"

namespace gh {

// The client's version, the platform's state and the versions of the data in one exchange. The result has the output
// of QFReqGetRscVersion.
struct QFReqCombineVersion : IProtocol {
    static void MakePacket(JSONObject& json) { QFReqCheckVersion::MakePacket(json); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
