#pragma once

#include <cstdint>

namespace gh {

// The packets of the chat server. A request is answered by the next even id; a notice comes unasked.
enum PACKET_ID : uint16_t {
    PACKET_ID_ERROR = 200,
    PACKET_ID_PING_REQ = 1003,
    PACKET_ID_PING_RES = 1004,
    PACKET_ID_GROUP_CHANGE_REQ = 1005,  // A group is a channel on which players of the world talk.
    PACKET_ID_GROUP_CHANGE_RES = 1006,
    PACKET_ID_USER_CHAT_REQ = 1007,
    PACKET_ID_USER_CHAT_RES = 1008,
    PACKET_ID_USER_CHAT_NOTIFY = 1010,
    PACKET_ID_SERVER_CHAT_NOTIFY = 1012,
    PACKET_ID_USER_CHAT_USER_LIST_REQ = 1015,
    PACKET_ID_USER_CHAT_USER_LIST_RES = 1016,
    PACKET_ID_LOGIN_V2_REQ = 1017,
    PACKET_ID_LOGIN_V2_RES = 1018,
    PACKET_ID_GUILD_NUM_CHANGE_REQ = 1021,
    PACKET_ID_GUILD_NUM_CHANGE_RES = 1022,
    PACKET_ID_USER_GUILD_CHAT_REQ = 1023,
    PACKET_ID_USER_GUILD_CHAT_RES = 1024,
    PACKET_ID_USER_GUILD_CHAT_NOTIFY = 1026,
    PACKET_ID_USER_INFO_LIST_REQ = 1027,
    PACKET_ID_USER_INFO_LIST_RES = 1028,
    PACKET_ID_USER_WHISPER_NOTIFY = 1036,
};

// Why the chat server ends a connection.
enum class ChatError : int32_t {
    ERROR_SAME_USER_CONNECT = 201,
    ERROR_INVALID_USER = 202,
    ERROR_INVALID_SERVER_ID = 203,
    ERROR_MAX_USER = 204,
    ERROR_MANY_CHAT_MSG = 205,
};

// On which channel a player is.
struct UserChatInfo {
    int64_t channel_user_id = 0;  // The platform id, by which the chat knows its users.
    int32_t user_group_num = 0;
};

}  // namespace gh
