#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's event packages.
struct QFReqShopPackageEventState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqShopPackageEventState(json, netResult); }
    static void ReqShopPackageEventState(JSONRef, QFNetResult&) {
        Pending("QFReqShopPackageEventState::ReqShopPackageEventState");
    }
};

}  // namespace gh
