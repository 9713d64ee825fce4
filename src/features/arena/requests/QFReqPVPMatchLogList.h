#pragma once

#include "engine/base/Pending.h"
#include "features/arena/RankData.h"
#include "net/IProtocol.h"

namespace gh {

// The arena attacks on the player's defence.
struct QFReqPVPMatchLogList : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqPVPMatchLogList::ReceivePacket");
        RankData::Instance().SetExist(RankData::SubDB::MatchingLogList);
    }
};

}  // namespace gh
