#pragma once

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// The player's friends.
struct QFReqFriendList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFriendList(json, netResult); }
    static void ReqFriendList(JSONRef, QFNetResult&) { Pending("QFReqFriendList::ReqFriendList"); }
};

}  // namespace gh
