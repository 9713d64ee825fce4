#pragma once

#include <string_view>

#include "net/IProtocol.h"

namespace gh {

// Opens the session of the player whom the account platform has named, and leads from the title into the game.
struct QFReqLogin : IProtocol {
    static constexpr std::string_view kNeeds[] = {"user", "user.user_id"};

    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
    static void ParserSub__user(JSONRef user);
};

}  // namespace gh
