/*
 * Finds new friends in three ways: a nickname search, the server's recommendations and a Facebook
 * invitation. A typed name passes local checks, then a server search, then a confirming popup, and
 * ends in OnSend, which is also where a tap on a recommended card leads. The recommendations share
 * one static refresh time in QFSocial, which limits how often they are fetched and drives the
 * countdown on the button. That countdown runs from open() to hide().
 */
#include "features/social/screens/SearchFriendTabPanel.h"

#include "app/Game.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/RewardRows.h"
#include "engine/controls/TextField.h"
#include "engine/text/Strings.h"
#include "features/social/FBRewardInfo.h"
#include "features/social/QFSocial.h"
#include "features/social/requests/FriendRequests.h"
#include "features/social/screens/PlayerCard.h"
#include "lobby/GameUIVillage.h"
#include "net/QFServerManager.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

constexpr std::string_view kNameField = "Search/SearchField";

// The text key that says why nobody of that name can be asked, or none.
std::string_view WhyNoSearch(const std::string& name) {
    // The first check that matches decides the message, and all of them run locally, so a refused
    // name costs no request. The results are string literals, which makes returning a view of them
    // valid.
    if (UIDynamicLabel::IsUnSupportCharacter(name)) return "Common_InculdeUnsupportedCharacter";
    if (Game::hasNickProhibitedWord(name)) return "Common_HasProhibitedWord";
    if (name == PlayerInfo::username) return "FriendListItemContainer_CannotRemoveMyNickName";
    if (QFSocial::Instance().getByUsername(name)) return "Common_CannotSearchAlreadyFriend";
    return {};
}

}  // namespace

void SearchFriendTabPanel::init(PopupState& owner) {
    PeopleTabPanel::init(owner);
    auto& field = Get<TextField>(kNameField);
    field.keyboard = KeyboardKind::NamePhonePad;
    field.onFocus.Set(this, [&field] { field.SetText(""); });
    field.onCommit.Set(this, &SearchFriendTabPanel::OnCommit);
    // The button goes through the field's own submit instead of calling the handler, so the text
    // is read in one place, OnCommit.
    BindClick("Search/Search_Button", [&field] { field.Submit(); });
    BindClick("Facebook/FriendButton", &SearchFriendTabPanel::OnFBInviteDialog);
    BindClick("Button_Push", &SearchFriendTabPanel::OnFriendAtGame);
    OnTap("Button_Send", [this](const Player& player) { OnSend(player); });
    SetActive("Facebook", !QFServerManager::IsChinaUser());
    const auto& rewards = Game::RSC().reward_invite->list;
    // front() on an empty list is undefined behaviour, so without rewards the label is left
    // untouched.
    if (!rewards.empty()) {
        SetTextById("Facebook/Text_Info", "FriendListItemContainer_ConditionOfInviteReward",
                    QFGoodsTypeInstance::GetGoodsName(static_cast<QFGoodsType::Type>(rewards.front().type), 0),
                    rewards.front().qty, GeneralData::GetGeneralData().max_reward_invite_friend);
    }
}

void SearchFriendTabPanel::open() {
    PeopleTabPanel::open();
    // Reopening the tab within the waiting time shows the recommendations already held instead of
    // fetching them again.
    if (SecondsToRefresh() <= 0) Refresh();
    timer_ = StartRoutine(UpdateTimer());
}

void SearchFriendTabPanel::hide() {
    PeopleTabPanel::hide();
    // UpdateTimer never ends by itself, so it has to be stopped here.
    timer_.Stop();
}

PeopleTabPanel::Players SearchFriendTabPanel::Listed() const {
    return QFSocial::RecommendList().All();
}

void SearchFriendTabPanel::Decorate(PlayerCard& card, const Player& player) const {
    card.CloseFor("Button_Send", WhyNoPlaceFor(*player));
}

// --- Recommendations

int64_t SearchFriendTabPanel::SecondsToRefresh() {
    // Last refresh plus the waiting time minus now. With a refresh at 1000, a wait of 300 and the
    // clock at 1120, 180 seconds are left; from 1300 on the result is zero or negative and a
    // refresh is allowed.
    return QFSocial::RecommendRefreshTime + Game::RSC().general->friend_recommend_refresh_time -
           QFNetwork::EstimatedCurrentServerTime();
}

void SearchFriendTabPanel::Refresh() {
    // The time is set when the request is made, not when the reply comes, so repeated taps in
    // between are held back by the wait.
    QFSocial::RecommendRefreshTime = QFNetwork::EstimatedCurrentServerTime();
    AwaitList(*QFNetwork::RequestPacketByUnLock<QFReqFriendRecommendListNormal>());
}

void SearchFriendTabPanel::OnFriendAtGame() {
    if (SecondsToRefresh() > 0) return GameUI::ToastPopupMessegeWithTextID("SearchFriendTabPanel_RetryOneMoment");
    Refresh();
}

Routine SearchFriendTabPanel::UpdateTimer() const {
    while (true) {
        const int64_t left = SecondsToRefresh();
        // For whole seconds this is the same limit that OnFriendAtGame uses, so the refresh label
        // appears just when a tap would work. With 185 seconds left the label gets 3 and 5.
        if (left < 1)
            SetTextById("Button_Push/Text_Button", "Common_RefreshList");
        else
            SetTextById("Button_Push/Text_Button", "SearchFriendTabPanel_RemainTimeForRefreshRcommendList",
                        left % 3600 / 60, left % 60);
        co_await Seconds(1);
    }
}

// --- By nickname

void SearchFriendTabPanel::OnCommit() {
    auto& field = Get<TextField>(kNameField);
    // The name is copied into its own string before the field is cleared below. Blank input
    // returns early and sends nothing, while a refused name is still wiped from the field.
    const std::string name(Strings::Trim(field.Text()));
    if (name.empty()) return;
    field.SetText("");
    const std::string_view refusal = WhyNoSearch(name);
    refusal.empty() ? Search(name) : GameUI::ToastPopupMessegeWithTextID(refusal);
}

void SearchFriendTabPanel::Search(const std::string& name) {
    // The list of sent requests is fetched only when it is marked as stale, which OnSend does
    // after each successful request.
    if (UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::RequestSendList))
        QFNetwork::RequestPacketByUnLock<QFReqFriendRequestSendList>();
    QFNetwork::RequestPacket<QFReqFriendSearch>(name)->SetCallback(*this, [this](QFNetResult& result) {
        // A found player can still be refused by WhyNotAsk. Without one, the "does not exist"
        // message needs a successful reply, because a failed search says nothing about whether the
        // user exists.
        if (const Player* found = result.Output<Player>(QFReqFriendSearch::kFound)) {
            const std::string_view reason = QFSocial::Instance().WhyNotAsk((*found)->userid);
            return reason.empty() ? AskToSend(*found) : GameUI::ToastPopupMessegeWithTextID(reason);
        }
        if (result.isSucces) GameUI::ToastPopupMessegeWithTextID("Common_DoseNotExistUser");
    });
}

void SearchFriendTabPanel::AskToSend(const Player& player) {
    GameUI::OpenMessageTwoButtonPopupFromDynamic(
        LocalizedText::Get("Common_Notice"),
        LocalizedText::Get("FriendListItemContainer_AskRequestFriend", player->username),
        LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"), [self = Ref(this), player] {
            // Checked at the moment of confirming, since the friend lists may have changed while
            // the popup was open. The refusal is finished text, not a text key, hence the other
            // toast function.
            const std::string refusal = WhyNoPlaceFor(*player, /*wasSearched=*/true);
            if (!refusal.empty()) return GameUI::ToastPopupMessege(refusal);
            // The popup may outlive this panel, so the reference is tested before use.
            if (self) self->OnSend(player);
        });
}

void SearchFriendTabPanel::OnSend(const Player& player) {
    Ask<QFReqFriendRequest>(player->userid, [this, player](bool isSuccess) {
        if (!isSuccess) return;  // The server's reason has been told.
        GameUI::ToastPopupMessegeWithTextID("Common_FriendRequestComplete");
        NotifyInChat(*player, ChatType::FriendRequest_V2);
        // Takes the player off the recommendations so that update() no longer offers them. For
        // somebody found by name there may be nothing to remove.
        QFSocial::RecommendList().Remove(*player);
        UserDB::Instance().SetNeedUpdate(UserDB::SubDB::RequestSendList);
        update();
    });
}

// --- On Facebook

void SearchFriendTabPanel::OnFBInviteDialog() {
    // Guests are sent elsewhere before any reward data is requested.
    if (PlayerInfo::isGuestPlay) return GameUI::VaneButton();
    QFSocial::Instance().FBReward_Process([self = Ref(this)] {
        if (self) self->OpenFBInvitation();
    });
}

void SearchFriendTabPanel::OpenFBInvitation() {
    // The null test has to come first, because the next check dereferences fbRewardInfo.
    if (!PlayerInfo::fbRewardInfo || PlayerInfo::socialInfo.fb_appScopeID == 0)
        return GameUI::ToastPopupMessegeWithTextID("Common_FailFacebookAutth");
    if (!PlayerInfo::fbRewardInfo->isFBRewardable())
        return GameUI::ToastPopupMessegeWithTextID("FriendListItemContainer_CannotInviteFBRewardCountOver");
    // Set before the invitation starts, so the outcome finds its handler. It captures nothing and
    // therefore does not depend on this panel still existing.
    QFSocial::Instance().CallBack = [](bool isSuccess) {
        GameUI::ToastPopupMessegeWithTextID(isSuccess ? "FriendListItemContainer_InviteSuccess"
                                                      : "FriendListItemContainer_CancelInviteByUser");
    };
    GameUI::LockInput();
    VaneManager::FBInvitation();
}

}  // namespace gh
