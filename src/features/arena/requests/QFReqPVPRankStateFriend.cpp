#include "features/arena/requests/QFReqPVPRankStateFriend.h"

#include "features/arena/CommonArenaServerManager.h"
#include "features/arena/RankData.h"
#include "features/social/UserDB.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

// One who is not known yet is a friend of whom the friend list has not told.
std::shared_ptr<User> FriendOf(int64_t userId) {
    UserDB& users = UserDB::Instance();
    if (!users.GetMyServer(userId, /*create=*/false)) users.SetNeedUpdate(UserDB::SubDB::FriendList);
    const auto user = users.GetMyServer(userId, /*create=*/true);
    user->AddRequestType(User::UserRequestType::PVP_Rank_Friend);
    return user;
}

}  // namespace

void QFReqPVPRankStateFriend::ReceivePacket(JSONRef json, QFNetResult&) {
    RankData& arena = RankData::Instance();
    arena.SetExist(RankData::SubDB::RankFriend);
    if (const JSONRef list = json["pvp_rank_info_friend"]; !list.IsNull()) {
        arena.ArenaFriendRankList.clear();
        for (const JSONRef entry : CommonPacket::Elements(list)) {
            const auto user = FriendOf(entry["user_id"].Int64());
            CommonArenaServerManager::AddRequestRankerInfoToCommonServer(*user);
            CommonArenaServerManager::AddRequestUserInfoToLocalServer(*user);
            arena.ArenaFriendRankList.push_back(user);
        }
        UserDB::Instance().RemoveExcludeList(arena.ArenaFriendRankList, User::UserRequestType::PVP_Rank_Friend);
    }
    arena.NotifyViewObserver(RankData::SubDB::RankFriend);
}

}  // namespace gh
