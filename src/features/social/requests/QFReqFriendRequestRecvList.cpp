#include "features/social/requests/QFReqFriendRequestRecvList.h"

#include "app/Game.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/PlayerBlocks.h"
#include "lobby/VillageNotificationMarkCenter.h"

namespace gh {

void QFReqFriendRequestRecvList::ReqFriendRequestRecvList(JSONRef json, QFNetResult&) {
    PlayerBlocks::ReadList(json["friend_recv_request_list"], QFSocial::ReceivedList());
    UserDB::Instance().SetExist(UserDB::SubDB::RequestRecvList);
    UserDB::Instance().NotifyViewObserver(UserDB::SubDB::RequestRecvList);
    if (Game::GameState != Game::PLAY_STATE) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::Friend,
                                                            QFSocial::ReceivedList().Count());
}

}  // namespace gh
