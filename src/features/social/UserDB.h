#pragma once

#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

// Other players, and the lists of friends and friend requests.
class UserDB : public AbstractDB {
public:
    enum class SubDB { FriendList, RecommendList, RequestRecvList, RequestSendList, FriendListChatSync, Max };

    static UserDB& Instance() { return PerRun<UserDB>(); }

    UserDB();
};

}  // namespace gh
