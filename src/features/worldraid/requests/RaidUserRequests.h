#pragma once

#include "features/worldraid/WorldRaidUserInfo.h"
#include "net/IProtocol.h"

// What the player's own server knows of the world raid.
namespace gh {

// The schedule, the dungeon and the player's record.
struct QFReqRaidUserState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

// Collects the reward of the last raid, and shows it.
struct QFReqRaidUserReward : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

// Chooses, once for each raid, how the place within the group is paid. It leads on to the party screen.
struct QFReqRaidMemberRewardType : IProtocol {
    static void MakePacket(JSONObject& json, WorldRaidUserInfo::REWARD_TYPE type) {
        json.AddField("reward_type", type);
    }
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

}  // namespace gh
