#pragma once

#include "engine/base/Pending.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/IProtocol.h"

namespace gh {

// The week's world bosses with the player's scores.
struct QFReqBossMatchBossList : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqBossMatchBossList::ReceivePacket");
        BossRaidInfo::Instance().SetExist(BossRaidInfo::SubDB::MatchBossList);
    }
};

}  // namespace gh
