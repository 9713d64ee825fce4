#pragma once

#include "net/IProtocol.h"

namespace gh {

// Which of the player's friends on the account platform play the game.
struct QFReqFriendRecommendListPlatform : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
