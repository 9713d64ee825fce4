#pragma once

#include "net/IProtocol.h"

namespace gh {

// The kinds of hero that the player has ever had, and those that have reached their top level.
struct QFReqUnitCollectionList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqUnitCollectionList(json, netResult); }
    static void ReqUnitCollectionList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
