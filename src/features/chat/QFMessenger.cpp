/*
 * Keeps the one messenger of a run and carries its connection from the first attempt to the loss
 * of the line. ConnectAfter asks the game server for what it needs and then connects; from there
 * the callbacks set in Awake take over, with the login, its time limit and the pings. Failed pings
 * are counted in PingFailedCount, which ConnectMessenger reads to choose the channel. Nothing here
 * retries by itself: Reconnect has to be called again and again, and so does UpdateCampaignNotify
 * for the banners.
 */
#include "features/chat/QFMessenger.h"

#include <utility>

#include "app/AtLogout.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/scene/Template.h"
#include "features/chat/NoticeBanner.h"
#include "features/chat/QFChatClient.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/requests/QFReqChatServerList.h"
#include "features/chat/requests/QFReqNoticeList.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<QFMessenger> registered("QFMessenger");
const AtLogout endChat(QFMessenger::End);

constexpr float kDepth = -7500;

struct Made {
    Ref<QFMessenger> messenger;
};

Ref<QFMessenger>& Kept() {
    return PerRun<Made>().messenger;
}

bool IsAskingGameServer() {
    return QFNetwork::IsExistPacketQueue<QFReqChatServerList>() || QFNetwork::IsExistPacketQueue<QFReqNoticeList>();
}

}  // namespace

QFMessenger* QFMessenger::IfMade() {
    return Kept();
}

QFMessenger* QFMessenger::Instance() {
    const Ref<GameObject> parent = GameUI::uiCommonUI();
    // An existing messenger is returned even if the common scene is gone; a new one is made only
    // under that scene.
    if (Kept() || !parent) return Kept();
    const auto prefab = ContentsManager::Load<Template>("Prefabs/Messenger");
    if (!prefab) return nullptr;
    GameObject& object = prefab->Instantiate(parent);
    object.name = "Messenger";
    object.localPosition = {0, 0, kDepth};
    return Kept() = object.GetComponent<QFMessenger>();
}

void QFMessenger::End() {
    // The reference is cleared before the object is destroyed, so whatever runs during the
    // destruction finds no messenger through IfMade.
    if (QFMessenger* messenger = std::exchange(Kept(), nullptr)) messenger->Object().DestroyImmediate();
}

void QFMessenger::Awake() {
    client_ = GetComponent<QFChatClient>();
    window_ = Get<QFChatUI>("ChattingUI");
    Client().SetConnectCallback([this] { OnConnected(); });
    Client().SetRecvCallback([this](ByteView frame) { OnRecved(frame); });
    Window().Initialize();
}

bool QFMessenger::IsConnected() const {
    return Client().IsConnected();
}

// --- Connecting

void QFMessenger::ConnectMessenger(float delay) {
    const bool isOffline = QFNetwork::NetworkState() == NETWORK_STATE::NOTREACHABLE;
    if (isOffline || Client().IsConnected() || connecting_.IsRunning()) return;
    // After the first start, or more than 3 failed pings, the channel comes from the account, with
    // 0 if there is none. Otherwise the present channel is kept.
    if (Game::isFirstStarting || PingFailedCount > PINGFAILED_RECONNECT_LIMIT) {
        PingFailedCount = 0;
        const Ref<UserData> account = UserDataManager::CurrentUserData();
        m_chattingGroupNum = account ? account->last_logged_channel() : 0;
    }
    connecting_ = StartRoutine(ConnectAfter(delay));
}

Routine QFMessenger::ConnectAfter(float delay) {
    const auto isInVain = [this] { return Client().IsConnected() || Game::GameState == Game::TITLE_STATE; };
    const auto isAnswered = [] { return !QFNetwork::IsExistNetErrorAlertPopup(); };
    co_await RealSeconds(delay);
    // The world may have changed during the wait, so the reasons to stop are looked at again
    // before the game server is asked.
    if (isInVain()) co_return;
    co_await QFNetwork::RequestPacketByUnLock<QFReqChatServerList>()->Finished();
    co_await Until(isAnswered);
    if (isInVain()) co_return;
    co_await QFNetwork::RequestPacketByUnLock<QFReqNoticeList>()->Finished();
    co_await Until(isAnswered);
    Connect();
    // If the server never answers, the routine stays here and connecting_ keeps running, until
    // Reconnect finds the time limit passed.
    co_await Until([this] { return Client().IsCallbackedConnected(); });
    Client().ConnectComplete();
}

void QFMessenger::Connect() {
    m_channelUserID = PlayerInfo::socialInfo.uid;
    // A channel of 0 means that none is chosen yet, so the one proposed in svr_info is taken.
    if (m_chattingGroupNum == 0) m_chattingGroupNum = svr_info.chat_group_num;
    Client().Connect(svr_info.serverDNS, svr_info.serverPort);
}

// An attempt that is given up must not connect later, when nobody waits for it any more.
void QFMessenger::StopReconnect() {
    if (!connecting_.IsRunning()) return;
    connecting_.Stop();
    Client().Disconnect();
}

void QFMessenger::DisconnectMessenger() {
    StopReconnect();
    // A login limit left running would later cut a newer connection.
    loggingIn_.Stop();
    Client().Disconnect();
}

// What an attempt asks the game server can wait for long, up to the player's answer to the dialog about a lost line. To
// begin anew would only make one more request wait.
void QFMessenger::Reconnect() {
    const bool isOffline = QFNetwork::NetworkState() == NETWORK_STATE::NOTREACHABLE;
    if (Game::GameState == Game::TITLE_STATE || isOffline || Client().IsConnected() || IsAskingGameServer()) return;
    const float now = Time::RealtimeSinceStartup();
    if (!connecting_.IsRunning()) {
        ConnectMessenger(RECONNECT_MESSENGER_DELAY);
        // Holds the moment of the beginning, not a duration. The limit of 30 seconds includes the
        // delay of 10: an attempt begun at 100 connects from 110 on and is stopped by the first
        // call after 130. The call after that begins a new one.
        reconnectElasedTime = now;
    } else if (now - reconnectElasedTime > RECONNECT_MESSENGER_TIME_LIMIT) {
        StopReconnect();
    }
}

// --- Logged in

void QFMessenger::OnConnected() {
    SendLogin();
    loggingIn_.Stop();  // The server may have ended the former connection without an answer.
    loggingIn_ = StartRoutine(GiveUpLogin());
}

Routine QFMessenger::GiveUpLogin() {
    co_await RealSeconds(kLoginTimeLimit);
    Client().Disconnect();
}

void QFMessenger::RecvLogin(int64_t userSeq, int32_t group, int32_t guildId) {
    loggingIn_.Stop();
    m_userSeq = userSeq;
    // The server's answer decides the channel, and it is kept for the next connection.
    m_chattingGroupNum = group;
    StartPing();
    Window().OnRecvLogin(group, guildId);
}

void QFMessenger::StartPing() {
    // Ends the loop of the former login, so that two never ping side by side.
    pinging_.Stop();
    pinging_ = StartRoutine(CheckVital());
}

// Its waits are in game time.
Routine QFMessenger::CheckVital() {
    for (int answered = 0; Client().IsConnected();) {
        const int32_t sent = m_pingNum;
        SendPing();
        // The number was read before sending, and any change of it counts as the answer. Polls 0
        // to 30 each wait a second, so the ping fails after 31 seconds.
        for (int polls = 0; m_pingNum == sent; ++polls) {
            if (polls > PING_DELAY_LIMIT) co_return OnPingFailed();
            co_await Seconds(1);
        }
        // The seventh answer in one run clears the earlier failures, and the count begins again.
        if (++answered > PINGSUCCESS_INITIALIZE_COUNT) answered = PingFailedCount = 0;
        co_await Seconds(PING_TERM);
    }
    OnPingFailed();
}

void QFMessenger::OnPingFailed() {
    ++PingFailedCount;
    Window().OnPingFailed();
}

// --- Banners

void QFMessenger::AddSystemNotifyMessageList(const std::vector<std::string>& texts, float realSeconds) {
    Get<NoticeBanner>("SystemNotice").Show(texts, realSeconds);
}

void QFMessenger::AddCampaignNotifyMessageList(const SystemMessageStruct& notice) {
    // A notice that was already shown is known by its time and texts, and is not queued a second
    // time.
    if (!begunCampaigns_.contains({notice.show_time, notice.msgList})) campaignQueue.Enqueue(notice.show_time, notice);
}

void QFMessenger::UpdateCampaignNotify() {
    if (Game::GameState != Game::PLAY_STATE && Game::GameState != Game::BATTLE_STATE) return;
    NoticeBanner& banner = Get<NoticeBanner>("CampaignNotice");
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    while (campaignQueue.Count() > 0) {
        const SystemMessageStruct next = campaignQueue.Peek();
        // The queue is ordered by time, so if the first is not due, none is.
        if (now < next.show_time) return;
        const bool isOver = now > next.end_time;
        // A notice that is due but finds the banner busy stays in the queue for a later call. One
        // that is over is taken out unshown: with an end_time of 200 it may still begin at 200,
        // but not at 201.
        if (!isOver && banner.IsShowing()) return;
        campaignQueue.Dequeue();
        if (isOver) return;
        begunCampaigns_.emplace(next.show_time, next.msgList);
        banner.Show(next.Messages(), next.delay);
    }
}

}  // namespace gh
