#pragma once

#include "engine/base/Pending.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/IProtocol.h"

namespace gh {

// The player's standing against the world boss, and the league's times.
struct QFReqBossUserState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqBossUserState::ReceivePacket");
        BossRaidInfo::Instance().SetExist(BossRaidInfo::SubDB::State);
    }
};

}  // namespace gh
