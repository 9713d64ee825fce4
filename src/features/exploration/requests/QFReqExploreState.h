#pragma once

#include "engine/base/Pending.h"
#include "features/exploration/ExploreDB.h"
#include "net/IProtocol.h"

namespace gh {

// The player's explorations.
struct QFReqExploreState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqExploreState(json, netResult); }
    static void ReqExploreState(JSONRef json, QFNetResult&) {
        ExploreDB::Instance().exploreSet.explore_server_count = json["explore_state_list"].Count();
        Pending("QFReqExploreState::ReqExploreState");
    }
};

}  // namespace gh
