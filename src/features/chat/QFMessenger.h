#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/PriorityQueue.h"
#include "engine/codes/Bytes.h"
#include "engine/scene/Component.h"
#include "features/chat/ChatPackets.h"
#include "features/chat/ServerNotices.h"

namespace gh {

class QFChatClient;
class QFChatUI;
struct CommonChat;

// The player's place in the chat: it connects to the chat server, logs in, notices when nobody answers any more, and
// connects again. What is said goes to the chat window. Its object, with that window, is made when it is first needed
// and ends with the account's session.
class QFMessenger : public Component {
public:
    using ERROR = ChatError;

    static constexpr float PING_TERM = 10;
    static constexpr int PING_DELAY_LIMIT = 30;
    static constexpr int PINGFAILED_RECONNECT_LIMIT = 3;
    static constexpr int PINGSUCCESS_INITIALIZE_COUNT = 6;
    static constexpr float RECONNECT_MESSENGER_DELAY = 10, RECONNECT_MESSENGER_TIME_LIMIT = 30;
    static constexpr float kLoginTimeLimit = 30;

    // Where the chat server is, and what the game server has told it about the player.
    struct ServerInfo {
        std::string serverIP, serverDNS;  // Clients connect to the latter, which is a name or an address.
        int32_t serverPort = 0, gameServerID = 0, loginKey = 0, chat_group_num = 0, lang_code = 0, guild_num = 0;
    };

    static QFMessenger* Instance();  // Made now, if need be. None before the common scene is there.
    static QFMessenger* IfMade();
    static void End();  // Leaves the chat and forgets all that was said.

    QFChatUI& Window() const { return *window_; }

    // --- The connection. Whoever enters the village connects; after that `Reconnect` is called once a second.

    void SetServerInfo(ServerInfo info) { svr_info = std::move(info); }
    void ConnectMessenger(float delay);
    void Reconnect();
    void DisconnectMessenger();
    bool IsConnected() const;
    void LeaveChannel() { PingFailedCount = PINGFAILED_RECONNECT_LIMIT + 1; }  // The next login takes the stored one.

    // --- Sending. Nothing is sent, or kept for later, while there is no connection.

    void SendChangeGroup(int32_t group);
    void SendChangeGuild(int32_t guildId);          // 0 leaves the guild's channel.
    void SendUserChat2(const CommonChat& message);  // To the player's channel.
    void SendUserGuildChat2(const CommonChat& message);
    void SendUserListChat2(const CommonChat& message, const std::vector<int64_t>& platformIds);
    void SendUserInfoList(const std::vector<int64_t>& platformIds);

    // --- The operators' texts, on banners over the village and the battle

    void AddSystemNotifyMessageList(const std::vector<std::string>& texts, float realSeconds);  // At once.
    void AddCampaignNotifyMessageList(const SystemMessageStruct& notice);                       // At its time.
    void SetEventNoticeEmpty() { campaignQueue.Clear(); }  // What is being shown runs out.
    void UpdateCampaignNotify();                           // Once a second.

    void Awake() override;

private:
    QFChatClient& Client() const { return *client_; }

    void StopReconnect();
    Routine ConnectAfter(float delay);
    void Connect();
    void OnConnected();
    Routine GiveUpLogin();
    void StartPing();
    Routine CheckVital();
    void OnPingFailed();

    // --- Packets (QFMessengerPackets.cpp)

    template <class... Fields>
    void Send(PACKET_ID id, const Fields&... fields);  // After the player's id and that of the login.
    void SendLogin();
    void SendPing();
    void OnRecved(ByteView frame);
    void Receive(ByteView frame);
    void RecvLogin(int64_t userSeq, int32_t group, int32_t guildId);

    ServerInfo svr_info;
    int64_t m_userSeq = 0;  // Of this login.
    int64_t m_channelUserID = 0;
    int32_t m_chattingGroupNum = 0;  // 0 until one is chosen.
    int32_t m_pingNum = 0;
    int PingFailedCount = 0;
    float reconnectElasedTime = 0;  // When `Reconnect` last began to connect.
    RoutineHandle connecting_, loggingIn_, pinging_;
    PriorityQueue<int64_t, SystemMessageStruct> campaignQueue;  // By the time at which it begins.
    // The server lists them anew at each return to the village.
    std::set<std::pair<int64_t, std::vector<std::string>>> begunCampaigns_;
    Ref<QFChatClient> client_;
    Ref<QFChatUI> window_;
};

}  // namespace gh
