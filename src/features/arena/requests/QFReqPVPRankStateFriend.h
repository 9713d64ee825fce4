#pragma once

#include "engine/base/Pending.h"
#include "features/arena/RankData.h"
#include "net/IProtocol.h"

namespace gh {

// The arena ranks of the player's friends.
struct QFReqPVPRankStateFriend : IProtocol {
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqPVPRankStateFriend::ReceivePacket");
        RankData::Instance().SetExist(RankData::SubDB::RankFriend);
    }
};

}  // namespace gh
