/*
 * Draws the list that a derived tab returns from Listed and keeps it current. open hooks the tab
 * up to the data it watches and ends in update, which the notices and list answers also lead to,
 * so a derived tab needs only to change its data and call update. The helpers cover loading,
 * buttons on the cards, and the limits on new friends.
 */
#include "features/social/screens/PeopleTabPanel.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/RankData.h"
#include "features/chat/QFChatUI.h"
#include "features/social/QFSocial.h"
#include "features/social/screens/PlayerCard.h"
#include "features/social/screens/SocialPopupState.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

constexpr std::string_view kPeople = "People";

}  // namespace

void PeopleTabPanel::open() {
    AbstractTabPanel::open();
    // Set before update below, so that the first cards drawn are decorated too.
    Records<PlayerCard>(kPeople).Decorate([this](PlayerCard& card, const Player& player) { Decorate(card, player); });
    Observe(UserDB::Instance());
    Observe(RankData::Instance());
    update();
}

void PeopleTabPanel::update() {
    Players players = Listed();
    // Players already known stay visible during a request; the loading notice replaces the list
    // only when there is nobody to show.
    const bool isLoading = isLoading_ && players.empty();
    SetActive(kPeople, !isLoading);
    if (GameObject* notice = Object().FindOptional("Loading")) notice->SetActive(isLoading);
    Records<PlayerCard>(kPeople).Show(std::move(players));
    // Popup dereferences parentPopup, so it may be called only once that is set.
    if (parentPopup) Popup().SetFriendCount();
}

// The answer may come while another tab is shown.
void PeopleTabPanel::AwaitList(QFNetResult& request) {
    isLoading_ = true;
    update();
    request.SetCallback(*this, [this](QFNetResult&) {
        // Cleared even when the tab is hidden, or its next update would still claim to be loading.
        isLoading_ = false;
        if (Object().ActiveInHierarchy()) update();
    });
}

void PeopleTabPanel::CloseWhenEmpty(std::string_view button) const {
    // Judges by the records last shown, so update has to run before this. An empty text means
    // there is no reason to close the button.
    CloseFor(button, Records<PlayerCard>(kPeople).All().empty() ? LocalizedText::Get("Common_RequestEmpty") : "");
}

void PeopleTabPanel::UpdateRankDB_UserInfo(int32_t serverId, const std::vector<int64_t>& userIds) {
    const auto isNews = [&](const Player& player) { return std::ranges::count(userIds, player->userid) > 0; };
    // Redraws only if one of the shown players is named, and only for the player's own server.
    if (serverId == UserDB::MyServerId() && std::ranges::any_of(Records<PlayerCard>(kPeople).All(), isNews)) update();
}

void PeopleTabPanel::OnTap(std::string_view button, std::function<void(const Player&)> action) const {
    Records<PlayerCard>(kPeople).OnTap(button, std::move(action));
}

std::string PeopleTabPanel::WhyNoPlaceFor(User& player, bool wasSearched) {
    const QFSocial& social = QFSocial::Instance();
    const GeneralProtocol& general = *Game::RSC().general;
    const bool isBeginner = player.UserLevel() <= general.friend_beginner_condition_level;
    // Say 50 of 50 slots are taken, with 20 normal friends of at most 30. A beginner is refused
    // here, as is anyone searched; a stronger player who was not searched passes both checks. A
    // level equal to the condition level still counts as a beginner.
    if ((isBeginner || wasSearched) && social.count() >= social.slotCount())
        return LocalizedText::Get("Common_GuideRequestFriendSlotIsFull");
    if (!isBeginner && social.countNormal() >= general.friend_common_max_limit)
        return LocalizedText::Get("Common_GuideRequestNormalFriendSlotIsFull", general.friend_common_max_limit,
                                  general.friend_beginner_condition_level);
    return "";
}

void PeopleTabPanel::NotifyInChat(const User& player, ChatType type) {
    if (QFChatUI* chat = QFChatUI::Instance()) chat->SendSocialNotify_V2({player.platform_uid}, type);
}

SocialPopupState& PeopleTabPanel::Popup() const {
    return static_cast<SocialPopupState&>(*parentPopup);
}

}  // namespace gh
