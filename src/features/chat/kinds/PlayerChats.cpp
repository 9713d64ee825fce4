#include "features/chat/kinds/PlayerChats.h"

#include "core/UtilColor.h"
#include "features/chat/ChatUserInfo.h"
#include "features/chat/FromPeer.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "ui/LocalizedText.h"

namespace gh {
void NormalChat::ReceiveChat() {
    const auto sender = FromPeer::Sender(user_data, guild_user_data);
    QFChatUI* chat = QFChatUI::Instance();
    if (!sender || !chat || sender->IsBlocked()) return;
    const bool isOwn = sender->IsPlayer();
    const Color color = isOwn ? chat->MyMessageColor : chat->MessageColor;
    const std::string line = Format("{0}[{1}] : {2}", Util::GetColorTag(color), sender->username, FromPeer::Line(msg));
    chat->CommonMsgProcess(line, chat_type, sender, 0, isOwn ? "" : sender->username, isOwn ? Color{} : color);
}

void GuildChat::ReceiveChat() {
    if (guild_user_data.join_state == GuildState::GUILD_JOIN_STATE::NONE || msg.empty()) return;
    const auto sender = FromPeer::Sender(user_data, guild_user_data);
    QFChatUI* chat = QFChatUI::Instance();
    if (!sender || !chat || sender->IsBlocked()) return;
    const bool isOwn = sender->IsPlayer();
    const Color color = isOwn ? chat->MyMessageColor : chat->GuildMessageColor;
    const std::string underline = isOwn ? "" : sender->username;
    const Color underlineColor = isOwn ? Color{} : color;
    const std::string tag = Util::GetColorTag(color);
    const std::string words = Format("[{0}] : {1}", sender->username, FromPeer::Line(msg));

    const std::string guild = LocalizedText::Get("QFChatUI_GuildChatAbbreviation");
    chat->CommonMsgProcess(tag + "[" + guild + "]" + words, chat_type, sender, 0, underline, underlineColor);
    chat->CommonSystemNotify(tag + words, QFChatUI::CHAT_TYPE::GUILD_CHAT, chat_type, sender, underline,
                             underlineColor);
}

void GuildNoticeChat::ReceiveChat() {
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    if (!guild.userInfo.IsMember()) return;
    guild.guildInfo.guild_notice = FromPeer::GuildNotice(FromPeer::Unpacked(msg));
    if (QFChatUI* chat = QFChatUI::Instance()) chat->SetGuildNotice(guild.guildInfo.guild_notice);
}

}  // namespace gh
