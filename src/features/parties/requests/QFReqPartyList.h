#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's parties.
struct QFReqPartyList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqPartyList(json, netResult); }
    static void ReqPartyList(JSONRef json, QFNetResult& netResult);
    static void LoadClientDeckAtFile() { Pending("QFReqPartyList::LoadClientDeckAtFile"); }
};

}  // namespace gh
