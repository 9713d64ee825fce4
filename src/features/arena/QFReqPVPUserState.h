#pragma once

#include "engine/base/Pending.h"
#include "features/arena/RankData.h"
#include "net/IProtocol.h"

namespace gh {

// The player's standing in the arena, the league's times and its rule events.
struct QFReqPVPUserState : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqPVPUserState::ReceivePacket");
        RankData::Instance().SetExist(RankData::SubDB::State);
    }
};

}  // namespace gh
