#pragma once

#include "net/IProtocol.h"

namespace gh {

// The friend requests that wait for the player.
struct QFReqFriendRequestRecvList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFriendRequestRecvList(json, netResult); }
    static void ReqFriendRequestRecvList(JSONRef json, QFNetResult& netResult);
};

}  // namespace gh
