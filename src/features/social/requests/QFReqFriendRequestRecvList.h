#pragma once

#include "engine/base/Pending.h"
#include "features/social/UserDB.h"
#include "net/IProtocol.h"

namespace gh {

// The friend requests that wait for the player.
struct QFReqFriendRequestRecvList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFriendRequestRecvList(json, netResult); }
    static void ReqFriendRequestRecvList(JSONRef, QFNetResult&) {
        Pending("QFReqFriendRequestRecvList::ReqFriendRequestRecvList");
        UserDB::Instance().SetExist(UserDB::SubDB::RequestRecvList);
    }
};

}  // namespace gh
