#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// Which of the player's friends on the account platform play the game.
struct QFReqFriendRecommendListPlatform : IProtocol {
    static void MakePacket(JSONObject& json) { Pending("QFReqFriendRecommendListPlatform::MakePacket", json); }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqFriendRecommendListPlatform::ReceivePacket"); }
};

}  // namespace gh
