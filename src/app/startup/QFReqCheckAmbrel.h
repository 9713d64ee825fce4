#pragma once

#include "app/startup/QFReqCheckVersion.h"
#include "net/IProtocol.h"

namespace gh {

// Asks the game server whether the account platform is down.
struct QFReqCheckAmbrel : IProtocol {
    static void MakePacket(JSONObject& json) { QFReqCheckVersion::MakePacket(json); }
    void ReceivePacket(JSONRef json, QFNetResult&) override { ReqCheckAmbrel(json); }
    static void ReqCheckAmbrel(JSONRef json);
};

}  // namespace gh
