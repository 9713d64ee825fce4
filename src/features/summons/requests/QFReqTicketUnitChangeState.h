#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// What is left in the pool of the scroll exchange.
struct QFReqTicketUnitChangeState : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqTicketUnitChangeState(json, netResult); }
    static void ReqTicketUnitChangeState(JSONRef, QFNetResult&) {
        Pending("QFReqTicketUnitChangeState::ReqTicketUnitChangeState");
    }
};

}  // namespace gh
