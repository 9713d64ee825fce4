#pragma once

#include "engine/base/Pending.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/IProtocol.h"

namespace gh {

// The top ranks against the world boss.
struct QFReqBossRankStateTop : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqBossRankStateTop::ReceivePacket");
        BossRaidInfo::Instance().SetExist(BossRaidInfo::SubDB::RankTop);
    }
};

}  // namespace gh
