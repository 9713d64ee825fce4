#include "features/social/screens/FriendListTabPanel.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTime.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/Control.h"
#include "engine/words/Says.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/social/VillageVisit.h"
#include "features/social/requests/FriendRequests.h"
#include "features/social/screens/PlayerCard.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

bool IsBeginner(User& user) {
    return user.UserLevel() <= Game::RSC().general->friend_beginner_condition_level;
}

// The chat's channels in turn, then those who are not in it.
auto RankByConnection(const PeopleTabPanel::Player& player) {
    constexpr int32_t kNoChannel = std::numeric_limits<int32_t>::max();
    return std::tuple(player->chat_group_num > 0 ? player->chat_group_num : kNoChannel, -player->LastLogin());
}

// Whoever has no hero comes last.
auto RankByLevel(const PeopleTabPanel::Player& player) {
    const auto hero = player->GetUnit();
    return std::tuple(!hero, -player->user_level, hero ? -hero->lv : 0);
}

}  // namespace

void FriendListTabPanel::init(PopupState& owner) {
    PeopleTabPanel::init(owner);
    BindClick("Button_Arrange", &FriendListTabPanel::OnSortButton);
    BindClick("Button_Gift", &FriendListTabPanel::OnGiftButton);
    OnTap("Button_Visit", [](const Player& player) { VillageVisit::Go(player, QFSocial::FriendType::Friend); });
    OnTap("Button_Delete", [this](const Player& player) { OnDelete(player); });
}

void FriendListTabPanel::open() {
    PeopleTabPanel::open();
    if (UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::FriendList))
        QFSocial::refreshFriends();
    else if (UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::FriendListChatSync))
        QFSocial::AskWhoIsInTheChat();
}

void FriendListTabPanel::update() {
    PeopleTabPanel::update();
    SetTextById("Button_Arrange/Text",
                isByConnection_ ? "FriendListTabPanel_ConnectedOrder" : "FriendListTabPanel_LevelOrder");
    // A tap asks anew, as midnight may have passed by then.
    auto& gift = Get<Control>("Button_Gift");
    gift.refusal = {};
    if (!WhyNoGift().empty()) gift.refusal = [this] { OnGiftButton(); };
}

// Friends are new until the player has looked at them.
void FriendListTabPanel::hide() {
    PeopleTabPanel::hide();
    QFSocial::Instance().copyToPrevFriends();
    QFSocial::Instance().newFriendClear();
}

PeopleTabPanel::Players FriendListTabPanel::Listed() const {
    Players friends = QFSocial::Instance().Friends();
    isByConnection_ ? std::ranges::stable_sort(friends, {}, RankByConnection)
                    : std::ranges::stable_sort(friends, {}, RankByLevel);
    return friends;
}

void FriendListTabPanel::Decorate(PlayerCard& card, const Player& player) const {
    card.SetActive("Flag_NEW", QFSocial::Instance().containNewFriends(*player));
    card.SetActive("Icon_Gift", IsBeginner(*player));
    card.SetActive("Icon_Gift/Icon_Gift_On", !player->IsGiftReceive());
    Says::On(card.Get("Icon_Gift"), player->IsGiftReceive() ? "gift possible" : "gift sent");
}

std::string FriendListTabPanel::WhyNoGift() const {
    const int32_t leastLevel = Game::RSC().general->friend_common_condition_level;
    if (UserStat::MyStat().Level() < leastLevel) return LocalizedText::Get("FriendListTabPanel_NotUseGift", leastLevel);
    Players beginners = QFSocial::Instance().Friends();
    std::erase_if(beginners, [](const Player& player) { return !IsBeginner(*player); });
    if (beginners.empty()) return LocalizedText::Get("FriendListTabPanel_NotBeginnerUser");
    if (std::ranges::any_of(beginners, [](const Player& player) { return player->IsGiftReceive(); })) return {};
    const int32_t left = Util::GetRemainTimeToTodayMidnight(QFNetwork::LocalServerTimeWithTimeZone());
    return LocalizedText::Get("FriendListTabPanel_NotMidNightTime", Util::TimeStampToFullyTimeString(left));
}

void FriendListTabPanel::OnGiftButton() {
    if (const std::string reason = WhyNoGift(); !reason.empty()) return GameUI::ToastPopupMessege(reason);
    QFNetwork::RequestPacket<QFReqFriendGiftSend>();
}

void FriendListTabPanel::OnSortButton() {
    isByConnection_ = !isByConnection_;
    update();
}

void FriendListTabPanel::OnDelete(const Player& player) {
    const auto told = [this, player](bool isSuccess) {
        if (!isSuccess) return GameUI::ToastPopupMessegeWithTextID("FriendListTabPanel_FailedFriendDelete");
        NotifyInChat(*player, ChatType::FriendAccepted_V2);
        GameUI::ToastPopupMessegeWithTextID("FriendListTabPanel_DeleteFriend");
        QFSocial::Instance().remove(player.get());
        update();
        QFNetwork::RequestPacketByUnLock<QFReqSecretStageList>();  // A friend's go with the friend.
    };
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Notice"),
        LocalizedText::Get("FriendListItemContainer_ConfirmRemoveFriend", player->username),
        LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"),
        GameUI::Final([self = Ref(this), player, told] {
            if (self) self->Ask<QFReqFriendDelete>(player->userid, told);
        }));
}

}  // namespace gh
