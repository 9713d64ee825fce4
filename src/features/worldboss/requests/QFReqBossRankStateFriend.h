#pragma once

#include "engine/base/Pending.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/IProtocol.h"

namespace gh {

// The world boss ranks of the player's friends.
struct QFReqBossRankStateFriend : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqBossRankStateFriend::ReceivePacket");
        BossRaidInfo::Instance().SetExist(BossRaidInfo::SubDB::RankFriend);
    }
};

}  // namespace gh
