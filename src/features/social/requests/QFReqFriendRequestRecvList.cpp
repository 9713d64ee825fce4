#include "features/social/requests/QFReqFriendRequestRecvList.h"

#include "app/Game.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/PlayerBlocks.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"

namespace gh {

void QFReqFriendRequestRecvList::ReqFriendRequestRecvList(JSONRef json, QFNetResult&) {
    // A friend who asks anew has left the player's friends meanwhile, and shares no secret dungeons any more.
    if (PlayerBlocks::ReadList(json["friend_recv_request_list"], QFSocial::ReceivedList())) {
        UserDB::Instance().SetNeedUpdate(UserDB::SubDB::FriendList);
        QFNetwork::RequestPacketByUnLock<QFReqSecretStageList>();
    }
    UserDB::Instance().SetExist(UserDB::SubDB::RequestRecvList);
    UserDB::Instance().NotifyViewObserver(UserDB::SubDB::RequestRecvList);
    if (Game::GameState != Game::PLAY_STATE) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::Friend,
                                                            QFSocial::ReceivedList().Count());
}

}  // namespace gh
