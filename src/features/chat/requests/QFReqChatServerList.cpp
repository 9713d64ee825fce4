/*
 * Turns the server's reply about the chat server into a ServerInfo and hands it to the messenger,
 * provided one has been made. The guild number is added from the local guild data.
 */
#include "features/chat/requests/QFReqChatServerList.h"

#include "features/chat/QFMessenger.h"
#include "features/guild/GuildDataManager.h"

namespace gh {

void QFReqChatServerList::ReceivePacket(JSONRef json, QFNetResult&) {
    QFMessenger::ServerInfo info{.serverIP = json["server_ip"].Str(),
                                 .serverDNS = json["server_dns"].Str(),
                                 .serverPort = json["server_port"].Int32(),
                                 .gameServerID = json["game_server_id"].Int32(),
                                 .loginKey = json["login_key"].Int32(),
                                 .chat_group_num = json["chat_group_num"].Int32(),
                                 .lang_code = json["lang_code"].Int32()};
    const GuildUserInfo& membership = GuildDataManager::myGuildInfo().userInfo;
    // Without a guild, guild_num keeps the default that ServerInfo gives it.
    if (membership.IsMember()) info.guild_num = membership.guild_id;
    if (QFMessenger* messenger = QFMessenger::IfMade()) messenger->SetServerInfo(std::move(info));
}

}  // namespace gh
