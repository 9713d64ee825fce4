/*
 * Carries out what changes a guild's membership: founding, joining, leaving, leading and inviting.
 * MakePacket fills the request; ReceivePacket brings MyGuildInfo or the request lists up to date,
 * tells other players through the chat and refreshes the guild popup if it is open. Where the
 * player's own guild or rank changes, the code mostly does not patch the data but asks for the
 * whole guild with QFReqGuildMemberState. Stored mission progress is dropped on founding, ending
 * or leaving a guild, so that it does not pass to the next one.
 */
#include "features/guild/requests/GuildMembershipRequests.h"

#include <algorithm>
#include <iterator>

#include "app/Game.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsState.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {
namespace membership {

using JoinState = GuildState::GUILD_JOIN_STATE;
using GUILD_TAB = GuildPopupState::GUILD_TAB;

MyGuildInfo& Guild() {
    return GuildDataManager::myGuildInfo();
}

// Asked before Game::Popup<GuildPopupState> is used, as replies may arrive after the player has
// closed it.
bool IsPopupOpen() {
    return Game::IsStackedSubGameState(GuildPopupState::kId);
}

// Reaches the guild's channel. aboutId is whom the message concerns, while the last argument is
// the player who sends it; without a chat nothing is sent.
void TellGuild(std::string_view key, int64_t aboutId, std::string_view name) {
    if (QFChatUI* chat = QFChatUI::Instance())
        chat->SendGuildSystemNotify_V2(key, aboutId, name, UserStat::MyStat().Userid);
}

// Reaches single players by platform id, which also works for those outside the guild's channel. A
// reply without the list sends nothing.
void TellPlayers(std::string_view key, JSONRef platformIds) {
    QFChatUI* chat = QFChatUI::Instance();
    if (chat && !platformIds.IsNull()) chat->SendUsersGuildMessage_V2(key, FromJSON<std::vector<int64_t>>(platformIds));
}

void JoinChat(int32_t guildId, QFChatUI::GUILD_SYSTEM_STATE state) {
    if (QFChatUI* chat = QFChatUI::Instance()) chat->OnConnectGuildChat(guildId, state);
}

// The player is a member now.
void LoadNewGuild(JSONRef reply) {
    // The id comes from the reply, for MyGuildInfo knows the new guild only once the request below
    // has been answered.
    if (const JSONRef id = reply["guild_id"]; !id.IsNull()) JoinChat(id.Int32(), QFChatUI::GUILD_SYSTEM_STATE::JOIN);
    // Battle data loaded so far are not those of the new guild.
    Guild().guildBattleServerLogin = false;
    QFNetwork::RequestPacket<QFReqGuildMemberState>();
}

// The replies name the player by select_user_id again, and the handlers find the member through
// it.
void AddPlayer(JSONObject& json, int64_t userId, int64_t platformId) {
    json.AddField("select_user_id", userId);
    json.AddField("select_platform_id", platformId);
}

}  // namespace membership
}  // namespace

// --- Founding and ending it

void QFReqGuildManageCreate::MakePacket(JSONObject& json, const GuildInfo& guild) {
    json.AddField("guild_name", guild.guild_name);
    json.AddField("guild_introduce", guild.guild_introduce);
    json.AddField("guild_notice", "");
    json.AddField("guild_join_type", guild.member_join_type);
    json.AddField("guild_mark", guild.guild_mark);
}

void QFReqGuildManageCreate::ReceivePacket(JSONRef json, QFNetResult&) {
    MyGuildInfo& guild = membership::Guild();
    CommonPacket::ReadGoodsState(json);
    // Has to come before SetMyGuildInfo, which would otherwise copy old progress onto any mission
    // the new guild shares with the former one.
    guild.MissionState.Init();
    guild.SetMyGuildInfo(json);
    // userInfo has the new guild's id only after SetMyGuildInfo.
    membership::JoinChat(guild.userInfo.guild_id, QFChatUI::GUILD_SYSTEM_STATE::CREATE);
    if (membership::IsPopupOpen()) {
        GameUI::ToastPopupMessegeWithTextID("QFReqGuildManageCreate_CompleteGuild");
        Game::Popup<GuildPopupState>().OnJoinStateChanged();
    }
    guild.guildBattleServerLogin = false;
    QFNetwork::RequestPacket<QFReqGuildMemberState>();
}

void QFReqGuildManageDelete::ReceivePacket(JSONRef, QFNetResult&) {
    membership::JoinChat(0, QFChatUI::GUILD_SYSTEM_STATE::NONE);
    // The guild's other data stay as they are until the request below is answered; only the
    // progress goes at once.
    membership::Guild().MissionState.Init();
    QFNetwork::RequestPacket<QFReqGuildMemberState>();
    GameUI::ToastPopupMessegeWithTextID("Common_DeleteGuildAndLoadGuildInfo");
}

// --- Joining and leaving it

void QFReqGuildRequestUserSend::MakePacket(JSONObject& json, int32_t guildId, const std::vector<int64_t>& managers) {
    json.AddField("guild_id", guildId);
    json.AddField("platform_id_list", managers);
}

void QFReqGuildRequestUserSend::ReceivePacket(JSONRef json, QFNetResult&) {
    const bool isOpen = json["join_auto_sucess"].Bool(), isFiled = json["join_send_request"].Bool();
    // Open and not filed means the player is in already, so the guild is loaded, provided the
    // popup is open. Of the other cases, neither flag is a failed automatic join, both together a
    // failed one that became a request, and filed alone an ordinary request.
    if (isOpen && !isFiled) {
        if (membership::IsPopupOpen()) membership::LoadNewGuild(json);
        return;
    }
    GameUI::ToastPopupMessegeWithTextID(!isFiled ? "QFReqGuildRequestUserSend_GuildFailAutoJoin"
                                        : isOpen ? "QFReqGuildRequestUserSend_GuildFailAutoJoinRequest"
                                                 : "QFReqGuildRequestUserSend_GuildJoinRequest");
    // Only a filed request needs someone to decide on it, so only then are the players named in
    // the reply told.
    if (isFiled) membership::TellPlayers("QFChatUI_UserRequestGuildJoin", json["platform_id_list"]);
}

void QFReqGuildRequestUserAccept::ReceivePacket(JSONRef json, QFNetResult&) {
    // With the popup closed the reply has no effect here: no toast, no chat and no new request.
    if (!membership::IsPopupOpen()) return;
    GameUI::ToastPopupMessegeWithTextID("Common_JoinGuildAndLoadGuildInfo");
    membership::LoadNewGuild(json);
}

// The others hear of it while the player is still on the guild's channel.
void QFReqGuildMemberWithdraw::ReceivePacket(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    membership::Guild().MissionState.Init();
    membership::TellGuild("QFChatUI_MemberWithdrawGuildSend", UserStat::MyStat().Userid, PlayerInfo::username);
    // The battle data belong to the guild just left.
    GuildDataManager::guildBattleInfo().Init();
    QFNetwork::RequestPacket<QFReqGuildMemberState>();
    GameUI::ToastPopupMessegeWithTextID("Common_WithdrawGuildAndLoadGuildInfo");
}

// --- Leading it

void QFReqGuildManageModify::MakePacket(JSONObject& json, const GuildInfo& settings,
                                        GuildState::GUILD_MODIFY_TYPE changed) {
    // All settings go out whichever was changed; modify_type tells which one it was, and the
    // reply's modify_type picks the toast.
    json.AddField("modify_type", changed);
    json.AddField("guild_id", settings.guild_id);
    json.AddField("guild_introduce", settings.guild_introduce);
    json.AddField("guild_join_type", settings.member_join_type);
    json.AddField("guild_notice", settings.guild_notice);
    json.AddField("guild_mark", settings.guild_mark);
}

void QFReqGuildManageModify::ReceivePacket(JSONRef json, QFNetResult&) {
    using enum GuildState::GUILD_MODIFY_TYPE;
    constexpr std::pair<GuildState::GUILD_MODIFY_TYPE, std::string_view> kToasts[] = {
        {MARK, "QFReqGuildManageModify_GuilMarkChange"},
        {INTRODUCE, "QFReqGuildManageModify_IntroduceChange"},
        {JOIN_TYPE, "QFReqGuildManageModify_JoinChange"},
        {NOTICES, "QFReqGuildManageModify_NoticeChange"},
        {ALL, "QFReqGuildManageModify_AllChange"}};
    // Done before the check for the panel, so the settings are stored even when no panel is there
    // to show them.
    membership::Guild().guildInfo.SetJsonToData(json, "guild_guild_info");
    const GuildMissionPanel* missions = GuildMissionPanel::Shown();
    if (!missions) return;
    const auto changed = json["modify_type"].Enum<GuildState::GUILD_MODIFY_TYPE>();
    // The channel hears of a change only if the notice may be part of it, so a new mark alone
    // stays quiet.
    if (QFChatUI* chat = QFChatUI::Instance(); chat && (changed == NOTICES || changed == ALL))
        chat->SendGuildNotice_V2(json["guild_notice"].Str());
    for (const auto& [type, toast] : kToasts) {
        if (type == changed) GameUI::ToastPopupMessegeWithTextID(toast);
    }
    Game::Popup<GuildPopupState>().UpdateBottomUI();
    missions->UpdateGuildUI();
}

void QFReqGuildManageMember::MakePacket(JSONObject& json, GuildState::GUILD_MANAGE_TYPE deed, int64_t userId,
                                        int64_t platformId) {
    json.AddField("manage_type", deed);
    RequestOfOwnGuild::MakePacket(json);
    membership::AddPlayer(json, userId, platformId);
}

void QFReqGuildManageMember::ReceivePacket(JSONRef json, QFNetResult&) {
    using enum GuildState::GUILD_MANAGE_TYPE;
    // Ties a deed to its chat message and its toast, so a new kind of deed needs a row here to
    // have any effect beyond the goods.
    struct Row {
        GuildState::GUILD_MANAGE_TYPE deed;
        std::string_view notice, toast;
    };
    constexpr Row kRows[] = {
        {LEADER_GIVE, "QFChatUI_LeaderGiveGuildSend", "QFReqGuildManageMember_SuccessLeaderGive"},
        {SENIOR_GIVE, "QFChatUI_SeniorGiveGuildNotice", "QFReqGuildManageMember_SuccessSeniorGive"},
        {SENIOR_TAKE, "QFChatUI_SeniorTakeGuildNotice", "QFReqGuildManageMember_SuccessSeniorTake"},
        {MEMBER_TAKE, "QFChatUI_MemberTakeGuildSend", "QFReqGuildManageMember_SuccessMemberTake"}};
    CommonPacket::ReadGoodsState(json);
    MyGuildInfo& guild = membership::Guild();
    const auto row = std::ranges::find(kRows, json["manage_type"].Enum<GuildState::GUILD_MANAGE_TYPE>(), &Row::deed);
    if (row == std::end(kRows)) return;
    const int64_t userId = json["select_user_id"].Int64();
    // Looked up before the list changes: for MEMBER_TAKE the name must be read while the member is
    // still listed, and the pointer must not be used after RemoveMemeber.
    const GuildMember* member = guild.GetMemberInfoByUserId(userId);
    if (member) membership::TellGuild(row->notice, userId, member->username);
    // Handing over the lead changes the player's own rank as well, so the whole guild is asked for
    // instead of altering one entry.
    if (row->deed == LEADER_GIVE) {
        if (member && membership::IsPopupOpen()) {
            GameUI::ToastPopupMessegeWithTextID(row->toast);
            QFNetwork::RequestPacket<QFReqGuildMemberState>();
        }
        return;
    }
    GameUI::ToastPopupMessegeWithTextID(row->toast);
    // LEADER_GIVE has returned above, so past MEMBER_TAKE just two deeds are left: SENIOR_GIVE
    // makes a SENIOR, and SENIOR_TAKE a JUNIOR.
    if (row->deed == MEMBER_TAKE)
        guild.RemoveMemeber(userId);
    else
        guild.SetUserJoinStateByUserId(
            userId, row->deed == SENIOR_GIVE ? membership::JoinState::SENIOR : membership::JoinState::JUNIOR);
    if (!membership::IsPopupOpen()) return;
    Game::Popup<GuildPopupState>().UpdateBottomUI();
    // The panel is redrawn only if it is the one that shows the members; the bottom part is
    // refreshed on any tab.
    if (GuildPopupState::IsUpdateUI(membership::GUILD_TAB::GUILD_INFO)) Game::Popup<GuildPopupState>().UpdatePanelUI();
}

void QFReqGuildMemberDelegate::MakePacket(JSONObject& json, int64_t leaderId) {
    RequestOfOwnGuild::MakePacket(json);
    json.AddField("leader_user_id", leaderId);
}

void QFReqGuildMemberDelegate::ReceivePacket(JSONRef json, QFNetResult&) {
    const JSONRef members = json["guild_guild_unit"];
    // Without a member list nothing has changed hands, and the present list must not be emptied by
    // SetMemberInfo.
    if (members.IsNull()) return;
    MyGuildInfo& guild = membership::Guild();
    guild.SetMemberInfo(members);
    // Read after SetMemberInfo, which points leaderInfo at the leader in the new list.
    const auto& leader = guild.leaderInfo;
    if (!leader) return;
    membership::TellGuild("QFChatUI_LeaderGiveGuildSend", leader->userid, leader->username);
    // A player who has become the leader needs the whole guild anew; for anyone else the members
    // and their screen suffice.
    if (leader->userid == UserStat::MyStat().Userid)
        QFNetwork::RequestPacket<QFReqGuildMemberState>();
    else
        GuildPopupState::RefreshMemeberInfoAndUI();
}

// --- Who else joins it

void QFReqGuildRequestGuildRecvList::ReceivePacket(JSONRef json, QFNetResult&) {
    GuildDataManager::recvGuildInfo().SetRecvUserList(json);
    // The list is kept in any case, so the popup can show it when opened later.
    if (membership::IsPopupOpen()) Game::Popup<GuildPopupState>().ShowNewMarks();
}

void QFReqGuildRequestGuildSend::MakePacket(JSONObject& json, int64_t userId, int64_t platformId) {
    // Here the player is named by recv_ fields, unlike the select_ fields that AddPlayer writes.
    RequestOfOwnGuild::MakePacket(json);
    json.AddField("recv_user_id", userId);
    json.AddField("recv_platform_id", platformId);
}

void QFReqGuildRequestGuildSend::ReceivePacket(JSONRef json, QFNetResult&) {
    GameUI::ToastPopupMessegeWithTextID("QFReqGuildRequestGuildSend_UserToGuildSend");
    // The invited player is not in the guild's channel, so the message goes to the platform id
    // from the reply.
    if (QFChatUI* chat = QFChatUI::Instance())
        chat->SendUsersGuildMessage_V2("QFChatUI_GuildRequestUserSend", {json["recv_platform_id"].Int64()});
}

void QFReqGuildRequestGuildAccept::MakePacket(JSONObject& json, int64_t userId, int64_t platformId) {
    RequestOfOwnGuild::MakePacket(json);
    membership::AddPlayer(json, userId, platformId);
}

void QFReqGuildRequestGuildAccept::ReceivePacket(JSONRef json, QFNetResult&) {
    const int64_t userId = json["select_user_id"].Int64();
    // Comes before the lookup below, which finds the player only once MemberList holds the new
    // member; if it does not, the guild is told nothing.
    GuildDataManager::recvGuildInfo().AddRecvUserAccept(userId);
    // New members are told by their platform ids, for they are not in the guild's channel yet.
    if (const GuildMember* member = membership::Guild().GetMemberInfoByUserId(userId))
        membership::TellGuild("QFChatUI_GuildMemberJoin", json["select_platform_id"].Int64(), member->username);
    if (!membership::IsPopupOpen()) return;
    Game::Popup<GuildPopupState>().UpdateBottomUI();
    Game::Popup<GuildPopupState>().UpdatePanelUI();
}

// Takes a list, so several requests to join can be turned down in one packet.
void QFReqGuildRequestGuildDelete::MakePacket(JSONObject& json, const std::vector<int64_t>& userIds) {
    RequestOfOwnGuild::MakePacket(json);
    json.AddField("delete_user_id_list", userIds);
}

void QFReqGuildRequestGuildDelete::ReceivePacket(JSONRef, QFNetResult&) {
    GameUI::ToastPopupMessegeWithTextID("QFReqGuildRequestGuildDelete_DeleteGuildRequest");
}

}  // namespace gh
