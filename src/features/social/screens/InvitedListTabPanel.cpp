/*
 * Shows the friend requests the player has sent and lets them be withdrawn one by one or all
 * together. init marks the list as out of date, and open asks the server for it while that mark
 * stands. A withdrawal goes to the server first; only on success is the local list changed and
 * redrawn through update.
 */
#include "features/social/screens/InvitedListTabPanel.h"

#include "features/social/QFSocial.h"
#include "features/social/requests/FriendRequests.h"
#include "ui/GameUI.h"

namespace gh {

void InvitedListTabPanel::init(PopupState& owner) {
    PeopleTabPanel::init(owner);
    UserDB::Instance().SetNeedUpdate(UserDB::SubDB::RequestSendList);
    BindClick("Button_Delete", &InvitedListTabPanel::OnAllClearButton);
    OnTap("Button_TakeBack", [this](const Player& player) { OnDelete(player); });
}

void InvitedListTabPanel::open() {
    PeopleTabPanel::open();
    // The base has already drawn what is known, so this only decides whether to fetch.
    if (UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::RequestSendList))
        AwaitList(*QFNetwork::RequestPacketByUnLock<QFReqFriendRequestSendList>());
}

void InvitedListTabPanel::update() {
    PeopleTabPanel::update();
    CloseWhenEmpty("Button_Delete");
}

PeopleTabPanel::Players InvitedListTabPanel::Listed() const {
    return QFSocial::InvitedList().All();
}

void InvitedListTabPanel::OnDelete(const Player& player) {
    // The lambda holds its own shared pointer, so the user is still there when the answer comes.
    Ask<QFReqFriendRequestSendDelete>(player->userid, [this, player](bool isSuccess) {
        if (!isSuccess) return GameUI::ToastPopupMessegeWithTextID("InvitedListTabPanel_FailedFriendInvited");
        GameUI::ToastPopupMessegeWithTextID("InvitedListTabPanel_RejectInvited");
        QFSocial::InvitedList().Remove(*player);
        update();
    });
}

void InvitedListTabPanel::OnAllClearButton() {
    // kEveryRequest takes the place of a user id here.
    Ask<QFReqFriendRequestSendDelete>(kEveryRequest, [this](bool isSuccess) {
        if (!isSuccess) return GameUI::ToastPopupMessegeWithTextID("InvitedListTabPanel_FailedFriendInvited");
        GameUI::ToastPopupMessegeWithTextID("InvitedListTabPanel_ClearInvited");
        QFSocial::InvitedList().Clear();
        update();
    });
}

}  // namespace gh
