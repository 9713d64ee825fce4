/*
 * Shows the player of a chat line and carries out what can be done about that player: ask for
 * friendship, visit, block or unblock, and invite to the guild. OpenFor takes the user out of the
 * subject, OpenPopup stores it in m_user_info, and InitPopup fills the popup and binds the
 * buttons. OnClose drops the user again, so a network reply that comes later must check
 * m_user_info or hold the user itself.
 */
#include "features/chat/screens/UserInfoChatPopup.h"

#include <utility>

#include "app/Game.h"
#include "data/GeneralData.h"
#include "engine/controls/SpriteText.h"
#include "engine/scene/ComponentKind.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildEmblem.h"
#include "features/guild/requests/GuildMembershipRequests.h"
#include "features/heroes/UnitIcon.h"
#include "features/social/BlockUserDataInfo.h"
#include "features/social/QFSocial.h"
#include "features/social/VillageVisit.h"
#include "features/social/requests/FriendRequests.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<UserInfoChatPopup> registeredUser("UserInfoChatPopup");

using JoinState = GuildState::GUILD_JOIN_STATE;

BlockUserDataInfo& BlockList() {
    return *UserDataManager::CurrentUserData()->block_user_data_info;
}

bool MayInvite() {
    // This relies on the order of the enum: SENIOR and the values above it may invite.
    return GuildDataManager::myGuildInfo().userInfo.JoinState() >= JoinState::SENIOR;
}

// Why the player cannot ask for that friendship, or nothing.
std::string_view WhyNoFriend(int64_t userId) {
    const QFSocial& social = QFSocial::Instance();
    // The reason that concerns this user goes before the general one about full slots.
    if (const std::string_view reason = social.WhyNotAsk(userId); !reason.empty()) return reason;
    // With 30 friends in 30 slots the request is refused; with 29 there is still room.
    return social.count() >= social.slotCount() ? "Common_GuideRequestFriendSlotIsFull" : "";
}

// Why the player cannot leave for another village now, or nothing.
std::string_view WhyNoVisit() {
    // Any main state other than PLAY_STATE counts as battle, and so does the secret dungeon popup
    // on top of it. The two popups below have reasons of their own.
    if (Game::GameState != Game::PLAY_STATE || Game::IsStackedSubGameState(Game::SECRET_DUNGEON_BATTLE_POPUP_STATE))
        return "UserInfoChatPopup_CannotUseBattle";
    if (Game::IsStackedSubGameState(Game::EQUIP_POWERUP_DISPLAY_POPUP_STATE))
        return "EquipPowerupDisplayPopupState_NotUseChat";
    if (Game::IsStackedSubGameState(Game::JEWEL_MANAGEMENT_POPUP_STATE)) return "JewelManagementPopupState_NotUseChat";
    return {};
}

}  // namespace

bool UserInfoChatPopup::OpenFor(const ChatSubject& subject) {
    const auto* user = std::get_if<std::shared_ptr<ChatUserInfo>>(&subject);
    if (!user) return false;
    // When IsPlayer() holds, no popup opens, but the answer is still true because the subject is
    // of the kind that this popup handles.
    if (!(*user)->IsPlayer()) OpenPopup(*user);
    return true;
}

void UserInfoChatPopup::OpenPopup(std::shared_ptr<ChatUserInfo> user) {
    m_user_info = std::move(user);
    Open();
    InitPopup();
    JoinLayer();
}

void UserInfoChatPopup::OnClose() {
    InfoChatPopup::OnClose();
    // ShowFriendButton and the friend request's callback compare against this pointer to learn
    // that the popup has closed or moved on to somebody else.
    m_user_info = nullptr;
}

// --- Who it is

void UserInfoChatPopup::InitPopup() {
    const RankerInfo& standing = m_user_info->rankerInfo;
    auto& icon = Get<UnitIcon>("Popup/02UserProfile/HeroIcon/Icon");
    icon.SetUnit(m_user_info->MakeRepresentUnit());  // In no store: the hero may be made up.
    icon.SetSize(150, 150);
    SetText("Popup/00Title/UserName", m_user_info->username);
    SetTextById("Popup/00Title/UserLevel", "Common_LevelForVorad", m_user_info->UserLevel());
    ShowStanding("Popup/02UserProfile/This week", standing.grade);
    ShowStanding("Popup/02UserProfile/Last week", standing.prev_grade);
    ShowGuild();

    ShowFriendButton();
    // The button is first shown from what is known already. If the list of sent requests is marked
    // as outdated, it is fetched and the button is judged again on its arrival.
    if (UserDB::Instance().IsbNeedUpdate(UserDB::SubDB::RequestSendList))
        QFNetwork::RequestPacketByUnLock<QFReqFriendRequestSendList>()->SetCallback(
            *this, [this](const QFNetResult&) { ShowFriendButton(); });
    BindClick("Popup/06Button/01Button", &UserInfoChatPopup::OnRequestFriend);
    BindClick("Popup/06Button/02Button", &UserInfoChatPopup::OnVisitFriend);
    BindClick("Popup/06Button/03Button", &UserInfoChatPopup::OnBlockFriend);
    SetTextById("Popup/06Button/03Button/Text",
                m_user_info->IsBlocked() ? "UserInfoChatPopup_UserUnBlock" : "UserInfoChatPopup_UserBlock");
}

void UserInfoChatPopup::ShowFriendButton() const {
    // The reply with the sent requests may come after the popup has closed; then there is no user
    // to ask about.
    const std::string_view refusal = m_user_info ? WhyNoFriend(m_user_info->userid) : "";
    CloseFor("Popup/06Button/01Button", refusal.empty() ? "" : LocalizedText::Get(refusal));
}

void UserInfoChatPopup::ShowStanding(std::string_view week, RankerInfo::ArenaGrade grade) const {
    const ObjectPart standing(Get(week));
    // The grade differs between the two weeks, while raid_winner is taken from the same standing
    // for both.
    ArenaRankIcon::CreateArenaRankIcon(standing.Find("RankIcon"), grade, 1, m_user_info->rankerInfo.raid_winner);
    // A week without a grade gets the other colour and a text that says so, in place of a grade
    // name.
    const bool hasGrade = grade != RankerInfo::ArenaGrade::None;
    standing.Get<SpriteText>("Text_Class").color = hasGrade ? ArenaGroupColor : ArenaNoneGroupColor;
    standing.SetText("Text_Class", hasGrade ? ArenaUIPopupState::GetStringForGrade(grade)
                                            : LocalizedText::Get("Common_NotPromotion"));
}

void UserInfoChatPopup::ShowGuild() {
    // Exactly one of the three parts is active. A guild member shows the guild; for a player
    // without one, the invite button appears if MayInvite() holds, otherwise the No_Guild part.
    const bool isMember = m_user_info->guild_join_state != JoinState::NONE;
    SetActive("Popup/03Guild/Guild_Joined", isMember);
    SetActive("Popup/03Guild/Invite_Button", !isMember && MayInvite());
    SetActive("Popup/03Guild/No_Guild", !isMember && !MayInvite());
    BindClick("Popup/03Guild/Invite_Button/Button", &UserInfoChatPopup::OnRequestGuild);
    if (!isMember) return;
    const ObjectPart guild(Get("Popup/03Guild/Guild_Joined"));
    guild.SetText("GuildName", m_user_info->guild_name);
    guild.SetTextById("GuildLevel", "Common_LevelForVorad", m_user_info->guild_level);
    GuildEmblem::CreateGuildEmblem(guild.Find("Flag"), m_user_info->guild_mark, m_user_info->guild_league);
}

// --- What can be done

void UserInfoChatPopup::OnRequestFriend() {
    // The callback holds the user itself, because by the time of the reply the popup may be closed
    // or show another player, and the notice must still go to the one who was asked.
    QFNetwork::RequestPacket<QFReqFriendRequest>(m_user_info->userid)
        ->SetCallback(*this, [this, user = m_user_info](QFNetResult& result) {
            if (!result.isSucces) return;  // The server's reason has been told.
            QFChatUI::Instance()->SendSocialNotify_V2({user->platform_uid}, ChatType::FriendRequest_V2);
            // Marks the list of sent requests as outdated, so that the next InitPopup fetches it
            // with this request in it.
            UserDB::Instance().SetNeedUpdate(UserDB::SubDB::RequestSendList);
            // If the player asks A and then opens B, the reply about A must not close the popup of
            // B.
            if (m_user_info == user) OnClose();
            GameUI::ToastPopupMessegeWithTextID("Common_FriendRequestComplete");
        });
}

void UserInfoChatPopup::OnVisitFriend() {
    // This is checked at the tap and not at the opening, since the game may have changed its state
    // while the popup was open.
    if (const std::string_view reason = WhyNoVisit(); !reason.empty())
        return GameUI::ToastPopupMessegeWithTextID(reason);
    VillageVisit::Go(m_user_info, QFSocial::FriendType::None, QFChatUI::CloseWindow);
}

void UserInfoChatPopup::OnBlockFriend() {
    const int64_t userId = m_user_info->userid;
    // Read before the change, because the label and the toast below depend on what the state was.
    const bool wasBlocked = m_user_info->IsBlocked();
    const int32_t limit = GeneralData::GetGeneralData().BlockUserLimitCount;
    // Unblocking is possible with a full list too. The limit holds for new entries: with a limit
    // of 50, the 50th is accepted and the 51st is refused before anything changes.
    if (wasBlocked) {
        BlockList().RemoveBlockUser(userId);
    } else if (BlockList().m_saveData.Count() >= limit) {
        return GameUI::ToastPopupMessegeWithTextID("UserInfoChatPopup_BlockUserFull");
    } else {
        BlockList().AddBlockUser(userId, m_user_info->username, QFNetwork::LocalServerTimeWithTimeZone());
    }
    // The button now offers the reverse of what was just done: after unblocking, it offers to
    // block.
    SetTextById("Popup/06Button/03Button/Text",
                wasBlocked ? "UserInfoChatPopup_UserBlock" : "UserInfoChatPopup_UserUnBlock");
    GameUI::ToastPopupMessageFromDynamic(
        LocalizedText::Get(wasBlocked ? "UserInfoChatPopup_RemovedBlockUserList" : "UserInfoChatPopup_AddBlockUserList",
                           m_user_info->username));
}

void UserInfoChatPopup::OnRequestGuild() {
    // The rank is checked again at the tap, as it may have changed since ShowGuild showed the
    // button. The cast gives both branches the type void, and the popup closes in either case.
    MayInvite()
        ? (void)QFNetwork::RequestPacket<QFReqGuildRequestGuildSend>(m_user_info->userid, m_user_info->platform_uid)
        : GameUI::ToastPopupMessegeWithTextID("Common_NotUseGuildSend");
    OnClose();
}

}  // namespace gh
