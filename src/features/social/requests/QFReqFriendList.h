#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's friends.
struct QFReqFriendList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqFriendList(json, netResult); }
    static void ReqFriendList(JSONRef json, QFNetResult& netResult);

    static void ParserSub__friend_list_internal(JSONRef list);  // Replaces the friends.
    static void ParserSub__friend_list(JSONRef list);           // Renews and adds friends, and removes none.
    static void UpdateByNewFriends();
};

}  // namespace gh
