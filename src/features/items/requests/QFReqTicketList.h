#pragma once

#include "net/IProtocol.h"

namespace gh {

// All of the player's tickets.
struct QFReqTicketList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqTicketList(json, netResult); }
    static void ReqTicketList(JSONRef json, QFNetResult& netResult);
    static void ReadTargets(JSONRef json);  // The heroes chosen for tickets, which several replies tell.
};

}  // namespace gh
