#pragma once

#include <string>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// Tells the game server whom the player has invited on Facebook.
struct QFReqWriteInviteLog : IProtocol {
    static void MakePacket(JSONObject& json, const std::vector<std::string>& receivers) {
        constexpr int kFacebook = 4;
        json.AddField("media_id", kFacebook);
        json.AddField("media_guest_uid_list", receivers);
    }
};

}  // namespace gh
