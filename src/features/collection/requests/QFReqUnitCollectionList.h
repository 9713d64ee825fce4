#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The kinds of hero that the player has collected.
struct QFReqUnitCollectionList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitCollectionList(json, netResult); }
    static void ReqUnitCollectionList(JSONRef, QFNetResult&) {
        Pending("QFReqUnitCollectionList::ReqUnitCollectionList");
    }
};

}  // namespace gh
