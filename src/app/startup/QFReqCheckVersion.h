#pragma once

#include "net/IProtocol.h"

namespace gh {

// Asks whether this version of the client may play, and where its data and content lie.
struct QFReqCheckVersion : IProtocol {
    static void MakePacket(JSONObject& json);  // The application's version and id.
    void ReceivePacket(JSONRef json, QFNetResult&) override { ReqCheckVersion(json); }
    static void ReqCheckVersion(JSONRef json);
};

}  // namespace gh
