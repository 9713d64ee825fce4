#include "features/social/requests/FriendRequests.h"

#include "app/Game.h"
#include "features/guides/GuideQuestManager.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/PlayerBlocks.h"
#include "features/social/requests/QFReqFriendList.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "net/QFNetResult.h"
#include "net/RequestKind.h"
#include "net/replies/Reading.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqRecommendUserSetting> registeredRecommender;

}  // namespace

void QFReqFriendRequest::ReceivePacket(JSONRef, QFNetResult&) {
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::SEND_FRIEND_REQUEST, 1);
}

void QFReqFriendRequestSendList::ReceivePacket(JSONRef json, QFNetResult&) {
    PlayerBlocks::ReadList(json["friend_send_request_list"], QFSocial::InvitedList());
    UserDB::Instance().SetExist(UserDB::SubDB::RequestSendList);
    UserDB::Instance().NotifyViewObserver(UserDB::SubDB::RequestSendList);
}

void QFReqFriendRecommendListNormal::ReceivePacket(JSONRef json, QFNetResult&) {
    if (const JSONRef list = json["friend_recommend_list_normal"]; !list.IsNull()) {
        QFSocial::RecommendList().Clear();
        for (const JSONRef entry : CommonPacket::Elements(list)) {
            const auto user = PlayerBlocks::Read(entry);
            if (user->username == PlayerInfo::username || !user->GetUnit()) continue;
            PlayerBlocks::AskForRank(*user);
            QFSocial::RecommendList().Add(user);
        }
    }
    UserDB::Instance().NotifyViewObserver(UserDB::SubDB::RecommendList);
}

void QFReqFriendSearch::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const JSONRef found = json["friend_search_result"];
    if (found.Count() == 0) return;
    const auto user = std::make_shared<User>();  // The known record tells more, such as the chat's channel.
    user->SetByJSON(found);
    netResult.outputs[std::string(kFound)] = user;
}

void QFReqFriendGiftSend::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    if (const int32_t gifts = json["count_friend_gift_send"].Int32(); gifts > 0)
        GameUI::ToastPopupMessege(LocalizedText::Get("QFReqFriendGiftSend_GiftFriend", gifts));
    QFReqFriendList::ReqFriendList(json, netResult);
}

void QFReqRecommendUserSetting::ReceivePacket(JSONRef, QFNetResult&) {
    Game::PopSubGameState();
    if (AbstractTutorialProcess* process = TutorialManager::CurrentTutorialProcess()) {
        process->StepProcess();
        process->Process(-1);
    }
    GameUI::ToastPopupMessegeWithTextID("QFReqRecommendUserSetting_RecommendFriendCompleted");
}

}  // namespace gh
