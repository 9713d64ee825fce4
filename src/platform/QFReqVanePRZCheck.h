#pragma once

#include "net/IProtocol.h"

namespace gh {

struct AccountInfo;

// Whether the member account that a guest is joining has a game already. If so, the player chooses which one to keep.
struct QFReqVanePRZCheck : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;

    static AccountInfo ParserSub__user_data(JSONRef userData);
};

}  // namespace gh
