/*
 * Lists the friend requests the player has received and lets them be accepted, refused or cleared
 * together. Each answer is sent to the server first, and QFSocial::ReceivedList() changes only in
 * the callback of a successful reply. The callback then calls update(), which redraws the tab and
 * the village's friend mark from that same list. A failed reply shows a toast and leaves the list
 * as it was.
 */
#include "features/social/screens/RequestListTabPanel.h"

#include <algorithm>

#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/FriendRequests.h"
#include "features/social/screens/PlayerCard.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "ui/GameUI.h"

namespace gh {

void RequestListTabPanel::init(PopupState& owner) {
    PeopleTabPanel::init(owner);
    BindClick("Button_Delete", &RequestListTabPanel::OnAllClearButton);
    OnTap("Button_Accept", [this](const Player& player) { OnAccept(player); });
    OnTap("Button_Refuse", [this](const Player& player) { OnDelete(player); });
    UserDB::Instance().SetNeedUpdate(UserDB::SubDB::RequestRecvList);  // The village fetches it at once.
}

void RequestListTabPanel::update() {
    PeopleTabPanel::update();
    CloseWhenEmpty("Button_Delete");
    // The mark takes its number from the list itself, so a handler has to change the list before
    // it calls update().
    VillageNotificationMarkCenter::Instance().SetMarkByType(VillageNotificationMarkCenter::NotificationType::Friend,
                                                            QFSocial::ReceivedList().Count());
}

PeopleTabPanel::Players RequestListTabPanel::Listed() const {
    return QFSocial::ReceivedList().All();
}

void RequestListTabPanel::Decorate(PlayerCard& card, const Player& player) const {
    // Only accepting needs a free place. Refusing stays possible when the friend list is full.
    card.CloseFor("Button_Accept", WhyNoPlaceFor(*player));
    // Who is answered stays on the list, under a tick. Then only the button that was tapped is told.
    const auto tellUnless = [&](std::string_view button, bool isFriend) {
        // The id and the flag are captured by value because this runs after Decorate has returned.
        // Once a player is accepted, the id is off the receive list and getByUID finds a friend,
        // so Refuse yields " " and Accept yields "". After a refusal it is the other way round.
        Says::On(card.Get(Format("{0}/Text", button)), [id = player->userid, isFriend] {
            const bool isAnswered = std::ranges::count(UserDB::Instance().m_friend_ReceiveList, id) == 0;
            return isAnswered && isFriend == (QFSocial::Instance().getByUID(id) != nullptr) ? " " : "";
        });
    };
    tellUnless("Button_Accept", /*isFriend=*/false);
    tellUnless("Button_Refuse", /*isFriend=*/true);
}

void RequestListTabPanel::OnAccept(const Player& player) {
    // The player is captured by value, since the reply arrives after this call has returned and
    // the entry is still needed once it is off the list.
    Ask<QFReqFriendAccept>(player->userid, [this, player](bool isSuccess) {
        if (!isSuccess) return GameUI::ToastPopupMessegeWithTextID("RequestListTabPanel_FailedFriendAccept");
        GameUI::ToastPopupMessageFromDynamic(LocalizedText::Get("RequestListTabPanel_AcceptFriend", player->username));
        NotifyInChat(*player, ChatType::FriendAccepted_V2);
        QFSocial::ReceivedList().Remove(*player);
        update();
        QFSocial::refreshFriends();
        QFNetwork::RequestPacketByUnLock<QFReqSecretStageList>();  // Friends share what they find.
    });
}

void RequestListTabPanel::OnDelete(const Player& player) {
    Ask<QFReqFriendRequestRecvDelete>(player->userid, [this, player](bool isSuccess) {
        if (!isSuccess) return GameUI::ToastPopupMessegeWithTextID("RequestListTabPanel_FailedFriendReject");
        GameUI::ToastPopupMessegeWithTextID("RequestListTabPanel_RejectRequest");
        QFSocial::ReceivedList().Remove(*player);
        update();
    });
}

void RequestListTabPanel::OnAllClearButton() {
    // The same request as for a single refusal, with kEveryRequest in place of a user id, so
    // success empties the whole local list.
    Ask<QFReqFriendRequestRecvDelete>(kEveryRequest, [this](bool isSuccess) {
        if (!isSuccess) return GameUI::ToastPopupMessegeWithTextID("RequestListTabPanel_FailedFriendReject");
        GameUI::ToastPopupMessegeWithTextID("RequestListTabPanel_ClearRequest");
        QFSocial::ReceivedList().Clear();
        update();
    });
}

}  // namespace gh
