#pragma once

#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Gives the account its first nickname, which earns a gift.
struct QFReqNicknameSetting : IProtocol {
    static void MakePacket(JSONObject& json, std::string_view nickname) { json.AddField("nickname", nickname); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
