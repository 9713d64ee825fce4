#include "features/social/UserDB.h"

#include <algorithm>

#include "net/QFServerManager.h"

namespace gh {

int32_t UserDB::MyServerId() {
    return static_cast<int32_t>(QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer()));
}

UserDB::UserDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB), .updateMaxTimer = 3600});  // FriendList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB_RecommendList)});            // RecommendList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB_RequestRecvList),
              .bUpdateImmediately = true});                                         // RequestRecvList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB_RequestSendList)});  // RequestSendList
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateFriendDB)});                  // FriendListChatSync
}

void UserDB::Init() {
    AbstractDB::Init();
    userDic.Clear();
    for (auto* ids : {&m_friend_List, &m_friend_PrevList, &m_friend_NewList, &m_friend_InvitedList,
                      &m_friend_ReceiveList, &m_friend_RecommendList})
        ids->clear();
    m_friend_RecommendListByPlatform_Uid.clear();
}

std::shared_ptr<User> UserDB::Get(int32_t serverId, int64_t userId, bool create) {
    if (const auto& known = userDic.Get(serverId, userId); known || !create) return known;
    const auto user = std::make_shared<User>();
    user->server_id = serverId;
    user->userid = userId;
    userDic.Add(serverId, userId, user);
    return user;
}

void UserDB::Add(const std::shared_ptr<User>& user, User::UserRequestType type) {
    userDic.Add(user->server_id, user->userid, user);
    user->AddRequestType(type);
    if (const auto cached = Get(user->server_id, user->userid, false)) cached->Update(*user);
}

void UserDB::Remove(const User& user, User::UserRequestType type) {
    const auto cached = Get(user.server_id, user.userid, false);
    if (!cached) return;
    std::erase(cached->requestList, type);
    if (cached->requestList.empty()) userDic.Remove(cached->server_id, cached->userid);
}

void UserDB::RemoveExcludeList(std::span<const std::shared_ptr<User>> list, User::UserRequestType type) {
    for (const auto& cached : userDic.Values()) {
        const bool isListed = std::ranges::any_of(list, [&](const auto& user) {
            return user->server_id == cached->server_id && user->userid == cached->userid;
        });
        if (!isListed && std::ranges::count(cached->requestList, type) > 0) Remove(*cached, type);
    }
}

}  // namespace gh
