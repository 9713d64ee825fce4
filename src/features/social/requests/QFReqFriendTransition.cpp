#include "features/social/requests/QFReqFriendTransition.h"

#include "app/Game.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/UserDB.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"

namespace gh {

void QFReqFriendTransition::ReceivePacket(JSONRef, QFNetResult&) {
    UserStat::MyStat().IsBeginnerGradutionGift = false;
    Game::PushSubGameState(Game::BEGINNER_GRADUATION_POPUP_STATE);
    UserDB::Instance().SetNeedUpdate(UserDB::SubDB::FriendList);
    UserDB::Instance().SetNeedUpdate(UserDB::SubDB::RequestSendList);
    QFNetwork::RequestPacket<QFReqSecretStageList>();
    QFReqMessageList::Fetch();  // The gift waits there.
}

}  // namespace gh
