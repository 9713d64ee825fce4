#pragma once

#include <cstdint>
#include <string_view>

#include "net/IProtocol.h"

// How players find friends and part from them. Whoever asks for one of these changes the lists once it has succeeded.
namespace gh {

inline constexpr int64_t kEveryRequest = -1;  // In place of a player, where requests are refused or taken back.

struct RequestAboutFriend : IProtocol {
    static void MakePacket(JSONObject& json, int64_t userId) { json.AddField("frd_userid", userId); }
};
struct RequestAboutRequest : IProtocol {
    static void MakePacket(JSONObject& json, int64_t userId) { json.AddField("req_userid", userId); }
};

// Asks a player to be a friend.
struct QFReqFriendRequest : RequestAboutFriend {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};
struct QFReqFriendAccept : RequestAboutFriend {};
struct QFReqFriendDelete : RequestAboutFriend {};
struct QFReqFriendRequestRecvDelete : RequestAboutRequest {};  // Refuses a request,
struct QFReqFriendRequestSendDelete : RequestAboutRequest {};  // or takes back one's own.

// Whom the player has asked.
struct QFReqFriendRequestSendList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Players whom the server recommends.
struct QFReqFriendRecommendListNormal : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// The player of that nickname, as the output "user"; it lacks when there is none.
struct QFReqFriendSearch : IProtocol {
    static constexpr std::string_view kFound = "user";

    static void MakePacket(JSONObject& json, std::string_view nickname) { json.AddField("frd_nickname", nickname); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Today's gift to every friend who is a beginner.
struct QFReqFriendGiftSend : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

// Names the player who has recommended the game, during the tutorial.
struct QFReqRecommendUserSetting : IProtocol {
    static void MakePacket(JSONObject& json, std::string_view nickname) { json.AddField("nickname", nickname); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
