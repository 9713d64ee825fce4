#pragma once

#include "net/IProtocol.h"

// What the server tells of the world boss between the battles.
namespace gh {

// The league's times, the player's standing and today's tries, and whether a reward waits.
struct QFReqBossUserState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

// The player's standing alone.
struct QFReqBossUserStateNoti : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

// The week's bosses with the player's scores, and today's tries.
struct QFReqBossMatchBossList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

struct QFReqBossRankStateTop : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

struct QFReqBossRankStateFriend : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

// Collects the reward for the rank in the last league.
struct QFReqRankRewardBoss : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult&) override;
};

}  // namespace gh
