#include "features/chat/kinds/GuildNotices.h"

#include <algorithm>

#include "app/Game.h"
#include "core/UtilColor.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "features/chat/ChatKinds.h"
#include "features/chat/FromPeer.h"
#include "features/chat/kinds/FeatureNotice.h"
#include "features/guild/GuildDataManager.h"
#include "features/social/BlockUserDataInfo.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

MyGuildInfo& OwnGuild() {
    return GuildDataManager::myGuildInfo();
}

bool IsPlayer(int64_t userId) {
    return userId == UserStat::MyStat().Userid;
}

// --- What happens to members

void LoadGuild() {
    OwnGuild().GuildPacketData.RequestPacket();
}

void LeaveChannel() {
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->SendChangeGuild(0);
}

void TellEvent(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    const std::string text =
        LocalizedText::Get(news.msg, FromPeer::Name(news.user_name), Util::GetColorTag(chat.GuildMemberNameColor),
                           Util::GetColorTag(chat.SystemMessageColor));
    TellGuildNews(chat, text, chat.SystemMessageColor, news.chat_type);
}

void TellOfRank(const GuildSystemNotifyChat& news, QFChatUI& chat, std::string_view ownKey) {
    if (IsPlayer(news.target_user_id))
        TellGuildNews(chat, LocalizedText::Get(ownKey), chat.SystemMessageColor, news.chat_type);
    else
        TellEvent(news, chat);
}

void OnNewLeader(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    TellOfRank(news, chat, "QFChatUI_LeaderGive");
    if (!IsPlayer(news.user_id)) LoadGuild();
}

void OnNewSenior(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    LoadGuild();
    TellOfRank(news, chat, "QFChatUI_SeniorGive");
}

void OnFormerSenior(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    LoadGuild();
    TellOfRank(news, chat, "QFChatUI_SeniorTake");
}

// Told by whoever has accepted the new member, to whom that client also says so.
void OnJoined(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    if (news.target_user_id == 0) return;
    if (IsPlayer(news.user_id)) {
        chat.SendUsersGuildMessage_V2("QFChatUI_GuildUserAccept", {news.target_user_id});
    } else if (news.target_user_id != PlayerInfo::socialInfo.uid) {
        TellEvent(news, chat);
        LoadGuild();
    }
}

void OnEntered(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    if (!IsPlayer(news.user_id)) TellEvent(news, chat);
}

// Whoever it says has gone leaves the channel. The guild is loaded too: if that was not true, its reply leads back.
void OnExpelled(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    if (news.target_user_id == 0) return;
    LoadGuild();
    TellOfRank(news, chat, "QFChatUI_GuildMemberExit");
    if (IsPlayer(news.target_user_id)) LeaveChannel();
}

void OnLeft(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    if (news.target_user_id == 0) return;
    LoadGuild();
    IsPlayer(news.target_user_id) ? LeaveChannel() : TellEvent(news, chat);
}

void OnBingo(const GuildSystemNotifyChat& news, QFChatUI& chat) {
    chat.AddMessageGuildForLight(LocalizedText::Get(news.msg, FromPeer::Name(news.user_name),
                                                    Util::GetColorTag(chat.GuildMemberNameColor),
                                                    Util::GetColorTag(chat.SystemMessageColor)));
    if (IsPlayer(news.user_id)) {
        chat.SendNormalNotify2(ChatType::NormalNotify_V2, "QFReqGuildMemberMissionFinish_FinishGuild",
                               OwnGuild().guildInfo.guild_name, QFChatUI::GotType::None);
    }
}

struct GuildEvent {
    std::string_view textKey;
    void (*happen)(const GuildSystemNotifyChat& news, QFChatUI& chat);
};

constexpr GuildEvent kGuildEvents[] = {
    {"QFChatUI_LeaderGiveGuildSend", OnNewLeader},      {"QFChatUI_SeniorGiveGuildNotice", OnNewSenior},
    {"QFChatUI_SeniorTakeGuildNotice", OnFormerSenior}, {"QFChatUI_GuildMemberJoin", OnJoined},
    {"QFChatUI_GuildMemberEnter", OnEntered},           {"QFChatUI_MemberTakeGuildSend", OnExpelled},
    {"QFChatUI_MemberWithdrawGuildSend", OnLeft},       {"QFChatUI_GuildBingoFinishGuildSend", OnBingo},
};

}  // namespace

void GuildMemberNotifyChat::ReceiveChat() {
    const ChatKind* kind = ChatKind::Find(msg_chat_type);
    const auto body = kind && kind->isRelayed ? JSONObject::TryParse(msg) : std::nullopt;
    if (body && body->IsObject()) kind->read(msg_chat_type, *body)->ReceiveGuildChat();
}

void GuildSystemNotifyChat::ReceiveChat() {
    QFChatUI* chat = QFChatUI::Instance();
    const Ref<gh::UserData> account = UserDataManager::CurrentUserData();
    const bool isBlocked = account && account->block_user_data_info->IsBlockUser(user_id);
    if (!chat || user_id == 0 || user_name.empty() || isBlocked) return;
    const auto* event = std::ranges::find(kGuildEvents, msg, &GuildEvent::textKey);
    if (event != std::end(kGuildEvents)) event->happen(*this, *chat);
}

// A broken record ends the message.
void GuildMissionInfoChat::ReceiveChat() {
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat || mission_data.empty()) return;
    for (const GuildMissionData& done : mission_data) {
        const std::string name = FromPeer::Name(done.user_name);
        if (done.mission_id < 1) return;
        const GuildMissionInfo* mission = Game::RSC().guild_mission_info->GetMissionInfo(done.mission_id);
        if (!mission) continue;
        if (name.empty() || (done.hide_state == 0 && done.progress.empty())) return;
        const std::string text = done.hide_state != 0
                                     ? LocalizedText::Get("QFChatUI_GuildMissionHideCompleted", name)
                                     : LocalizedText::Get("QFChatUI_GuildMissionCompleted", name, mission->title_text,
                                                          FromPeer::Line(done.progress));
        TellGuildNews(*chat, text, chat->GuildMissionColor, chat_type);
    }
    if (!IsPlayer(user_id)) OwnGuild().RequestPacket();
}

}  // namespace gh
