#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "core/QFDualKeyDictionary.h"
#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/social/User.h"

namespace gh {

// Other players, one record for each player and game server. A record stays for as long as some list needs it.
class UserDB : public AbstractDB {
public:
    enum class SubDB { FriendList, RecommendList, RequestRecvList, RequestSendList, FriendListChatSync, Max };

    static UserDB& Instance() { return PerRun<UserDB>(); }
    static int32_t MyServerId();  // The current game server, as the servers number it.

    UserDB();
    void Init() override;

    // With `create`, a missing record is made; it is in no list yet.
    std::shared_ptr<User> Get(int32_t serverId, int64_t userId, bool create);
    std::shared_ptr<User> GetMyServer(int64_t userId, bool create) { return Get(MyServerId(), userId, create); }

    // A record that is there already stays the same object, and takes the values of the given one.
    void Add(const std::shared_ptr<User>& user, User::UserRequestType type);
    void Update(const std::shared_ptr<User>& user, User::UserRequestType type) { Add(user, type); }
    void Remove(const User& user, User::UserRequestType type);
    void RemoveExcludeList(std::span<const std::shared_ptr<User>> list, User::UserRequestType type);

    // --- The lists that QFSocial keeps, of user ids on the current server

    std::vector<int64_t> m_friend_List;
    std::vector<int64_t> m_friend_PrevList, m_friend_NewList;  // The friends of the last reply; those not seen yet.
    std::vector<int64_t> m_friend_InvitedList;                 // Whom the player has asked.
    std::vector<int64_t> m_friend_ReceiveList;                 // Who has asked the player.
    std::vector<int64_t> m_friend_RecommendList;
    std::vector<std::shared_ptr<User>> m_friend_RecommendListByPlatform_Uid;  // Known by their platform ids only.

private:
    QFDualKeyDictionary<int32_t, int64_t, std::shared_ptr<User>> userDic;
};

}  // namespace gh
