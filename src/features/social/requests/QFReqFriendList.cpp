#include "features/social/requests/QFReqFriendList.h"

#include "app/Game.h"
#include "features/arena/RankData.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "features/social/requests/PlayerBlocks.h"
#include "features/stages/DungeonDB.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"

namespace gh {

namespace {

void ReadFriend(JSONRef entry) {
    QFSocial& social = QFSocial::Instance();
    const int64_t userId = entry["user_id"].Int64();
    if (const auto known = social.getByUID(userId)) return known->SetByJSON(entry);

    const auto user = UserDB::Instance().GetMyServer(userId, true);
    user->SetByJSON(entry);
    PlayerBlocks::AskForRank(*user);
    social.add(user);
}

}  // namespace

void QFReqFriendList::ReqFriendList(JSONRef json, QFNetResult&) {
    ParserSub__friend_list_internal(json["friend_list"]);
    UserDB::Instance().SetExist(UserDB::SubDB::FriendList);
    UserDB::Instance().NotifyViewObserver(UserDB::SubDB::FriendList);
    if (PlayerInfo::isTutorial()) return;
    QFSocial::AskForMissingPhotos();
    QFSocial::AskWhoIsInTheChat();
}

void QFReqFriendList::ParserSub__friend_list_internal(JSONRef list) {
    if (!list.IsNull()) QFSocial::Instance().clear();
    ParserSub__friend_list(list);
}

void QFReqFriendList::ParserSub__friend_list(JSONRef list) {
    if (list.IsNull()) return;
    for (const JSONRef entry : CommonPacket::Elements(list)) {
        if (PlayerBlocks::HasNickname(entry)) ReadFriend(entry);
    }
    UpdateByNewFriends();
}

void QFReqFriendList::UpdateByNewFriends() {
    QFSocial& social = QFSocial::Instance();
    const int32_t newBefore = social.newFriendCount();
    if (!Game::isFirstLoading) social.compareToPrevFriends();
    social.copyToPrevFriends();
    if (social.newFriendCount() == newBefore) return;

    // The rankings among friends lack the new ones.
    RankData::Instance().SetNeedUpdate(RankData::SubDB::RankFriend);
    BossRaidInfo::Instance().SetNeedUpdate(BossRaidInfo::SubDB::RankFriend);
    DungeonDB::Instance().SetNeedUpdate(DungeonDB::SubDB::Tower);
}

}  // namespace gh
