// What the chat window does with the answers of the chat server.

#include "core/UtilColor.h"
#include "engine/base/Random.h"
#include "engine/controls/TextField.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/FromPeer.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/ServerNotices.h"
#include "features/chat/requests/QFReqNoticeEventList.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/social/QFSocial.h"
#include "features/social/UserDB.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// The parts of a whisper are texts by Util::Compression.
std::optional<JSONObject> UnpackPart(JSONRef json) {
    return json ? JSONObject::TryParse(FromPeer::Unpacked(json.Str())) : std::nullopt;
}

}  // namespace

// --- Channels

void QFChatUI::OnRecvLogin(int32_t chatGroupNum, int32_t chatGuildNum) {
    OnRecvChangeGroup(true, chatGroupNum);
    OnRecvChangeGuild(true, chatGuildNum);
}

void QFChatUI::OnRecvChangeGroup(bool success, int32_t chatGroupNum) {
    if (!success) return;
    m_lastChannelNum = chatGroupNum;
    if (const Ref<UserData> account = UserDataManager::CurrentUserData())
        account->last_logged_channel.Set(chatGroupNum);
    AddSystemLine(LocalizedText::Get("QFChatUI_JoinChattingGroup", chatGroupNum));
    Get<TextField>("Body/01Top/Channel_Frame/Text_Field").SetText(std::to_string(chatGroupNum));
}

void QFChatUI::OnRecvChangeGuild(bool success, int32_t chatGuildNum) {
    if (!success) return;
    const bool wasConnected = std::exchange(m_isGuildChatConnected, chatGuildNum > 0);
    if (!m_isGuildChatConnected) {
        if (wasConnected) AddSystemLine(LocalizedText::Get("QFChatUI_DisconnectGuildChat"));
        return;
    }
    AddMessageGuildForLight(Util::GetColorTag(SystemMessageColor) + LocalizedText::Get("QFChatUI_JoinGuildChat"));
    AddSystemLine(LocalizedText::Get("QFChatUI_JoinGuildChat"));
    if (guildChatState == GUILD_SYSTEM_STATE::CREATE) return;
    const bool hasJoined = std::exchange(guildChatState, GUILD_SYSTEM_STATE::NONE) == GUILD_SYSTEM_STATE::JOIN;
    SendGuildSystemNotify_V2(hasJoined ? "QFChatUI_GuildMemberJoin" : "QFChatUI_GuildMemberEnter", 0, "", 0);
}

void QFChatUI::OnConnectGuildChat(int32_t guildId, GUILD_SYSTEM_STATE state) {
    guildChatState = state;
    QFMessenger::IfMade()->SendChangeGuild(guildId);
}

// --- Texts of the operators

void QFChatUI::OnRecvServerChatNotify(std::string_view jsonSource) {
    constexpr int32_t kNewEvents = 2, kMostSecondsUntilAsked = 10;
    const auto json = JSONObject::TryParse(jsonSource);
    if (!json) return;
    if ((*json)["type"].Int32() == kNewEvents) {
        // The clients do not all ask at once.
        return GameUI::DelayedAction([] { QFNetwork::RequestPacketByUnLock<QFReqNoticeEventList>(); },
                                     static_cast<float>(Random::Int(0, kMostSecondsUntilAsked)));
    }
    for (const char* required : {"delay", "market", "version", "language"}) {
        if (!json->HasField(required)) return;
    }
    const auto notice = FromJSON<SystemMessageStruct>(*json);
    if (TakesNotices() && notice.IsForThisClient())
        QFMessenger::IfMade()->AddSystemNotifyMessageList(notice.Messages(), notice.delay);
}

// --- Whispers

void QFChatUI::OnRecvUserWhisperChatNotify(std::string_view jsonSource) {
    const auto json = JSONObject::TryParse(jsonSource);
    if (!json || !json->HasField("language_code") || !json->HasField("msg")) return;
    const auto user = UnpackPart((*json)["user_data"]), guild = UnpackPart((*json)["guild_user_data"]);
    if (!user || (json->HasField("guild_user_data") && !guild)) return;
    const auto sender =
        FromPeer::Sender(FromJSON<CommonChat::UserData>(*user),
                         guild ? FromJSON<CommonChat::GuildUserData>(*guild) : CommonChat::GuildUserData());
    if (!sender || sender->IsBlocked()) return;

    const bool isOwn = sender->IsPlayer();
    const Color color = isOwn ? MyMessageColor : MessageColor;
    const std::string line = Format("{0}[{1}] :  {2}", Util::GetColorTag(color), sender->username,
                                    FromPeer::Line(FromPeer::Unpacked((*json)["msg"].Str())));
    const std::string underline = isOwn ? "" : sender->username;
    CommonSystemNotify(line, CHAT_TYPE::WHISPER_CHAT, ChatType::NormalChat_V2, sender, underline, color);
    if (TakesNotices()) NotifyMessage(line, sender);
}

// --- Who is where

void QFChatUI::SendUserInfoList(const std::vector<int64_t>& platformIds, std::function<void()> callback) {
    if (platformIds.empty()) return;
    m_UserInfoCallback = std::move(callback);
    QFMessenger::IfMade()->SendUserInfoList(platformIds);
}

void QFChatUI::OnRecvUserInfoList(const std::vector<UserChatInfo>& users) {
    for (const auto& [platformId, channel] : users) {
        if (const auto player = QFSocial::Instance().getByPlatformUID(platformId)) player->chat_group_num = channel;
        if (GuildMember* member = GuildDataManager::myGuildInfo().GetMemberInfoByPlatformId(platformId))
            member->chat_group_num = channel;
    }
    UserDB& db = UserDB::Instance();
    db.SetExist(UserDB::SubDB::FriendListChatSync);
    db.NotifyViewObserver(UserDB::SubDB::FriendListChatSync);
    if (const auto callback = std::exchange(m_UserInfoCallback, nullptr)) callback();
}

// --- The end of a connection

void QFChatUI::OnRecvError(ChatError error) {
    using enum ChatError;
    constexpr std::pair<ChatError, const char*> kReasons[] = {
        {ERROR_SAME_USER_CONNECT, "QFChatUI_Error_SameUserConnect"},
        {ERROR_INVALID_USER, "QFChatUI_Error_InvalidUser"},
        {ERROR_MAX_USER, "QFChatUI_Error_MaxUser"},
        {ERROR_MANY_CHAT_MSG, "QFChatUI_Error_ManyChatMsg"},
    };
    for (const auto& [reason, key] : kReasons) {
        if (reason == error) AddSystemLine(LocalizedText::Get(key));
    }
    QFMessenger& messenger = *QFMessenger::IfMade();
    messenger.LeaveChannel();
    messenger.DisconnectMessenger();
}

void QFChatUI::OnPingFailed() {
    AddMessageForLight(Util::GetColorTag(DisconnectedColor) + LocalizedText::Get("QFChatUI_ServerDisconnected"));
    QFMessenger::IfMade()->DisconnectMessenger();
}

}  // namespace gh
