#pragma once

#include "net/IProtocol.h"

// The reward for the Facebook friend who has invited the player. QFSocial::FBReward_Process asks for these.
namespace gh {

struct QFReqInteractiveInviteFacebookRewardInfo : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

struct QFReqInteractiveInviteFacebookRewardSend : IProtocol {
    static void MakePacket(JSONObject& json);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
