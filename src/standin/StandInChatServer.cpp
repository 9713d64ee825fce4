#include "standin/StandInChatServer.h"

#include <algorithm>
#include <utility>

#include "engine/base/Time.h"
#include "engine/codes/Base64.h"
#include "engine/scene/Frame.h"
#include "engine/text/JSONObject.h"
#include "features/chat/ChatKinds.h"
#include "standin/SampleData.h"
#include "standin/StandInGameServer.h"

namespace gh {
namespace {

constexpr const char* kAddress = "127.0.0.1";
constexpr int32_t kPort = 7001;
constexpr int32_t kServerId = 1, kDone = 1;
constexpr size_t kLengthSize = 2;

}  // namespace

StandInChatServer::StandInChatServer(StandInGameServer& game)
    : game_(game), door_(kAddress, kPort), people_(*SampleData::Get().Tables()) {
    game.WithState<StandInChatDesk>([](StandInChatDesk& desk) { desk.address = kAddress, desk.port = kPort; });
    AddFrameHook(FramePhase::Begin, [this, isOpen = isOpen_] {
        if (*isOpen) Step();
    });
}

StandInChatServer::~StandInChatServer() {
    *isOpen_ = false;
}

void StandInChatServer::Step() {
    if (isFrozen) return;
    Admit();
    Read();
    const double now = Time::ExactRealtime();
    const auto due = std::ranges::partition(plans_, [now](const Plan& plan) { return plan.time > now; });
    std::vector<Plan> acts(std::make_move_iterator(due.begin()), std::make_move_iterator(due.end()));
    plans_.erase(due.begin(), due.end());
    for (const Plan& plan : acts) plan.act();
}

// --- The connection

void StandInChatServer::Admit() {
    while (auto connection = door_.Accept()) {
        if (player_.isLoggedIn) Dismiss(ChatError::ERROR_SAME_USER_CONNECT);
        player_ = {.connection = std::move(*connection)};
        plans_.clear();
    }
}

void StandInChatServer::Read() {
    while (player_.connection.Read(player_.received) > 0) {
    }
    if (!player_.connection.IsConnected()) player_.isLoggedIn = false;
    while (player_.received.size() >= kLengthSize) {
        Reader reader(player_.received);
        const size_t length = reader.Take<uint16_t>();
        if (length < kLengthSize || player_.received.size() < length) return;
        const Bytes frame(player_.received.begin() + kLengthSize, player_.received.begin() + length);
        player_.received.erase(player_.received.begin(), player_.received.begin() + length);
        Handle(Reader(frame));
    }
}

void StandInChatServer::Handle(Reader packet) {
    const auto id = static_cast<PACKET_ID>(packet.Take<uint16_t>());
    if (id == PACKET_ID_LOGIN_V2_REQ) return LogIn(packet);
    const auto user = packet.Take<int64_t>(), login = packet.Take<int64_t>();
    if (!player_.isLoggedIn || user != player_.id || login != player_.login)
        return Dismiss(ChatError::ERROR_INVALID_USER);
    switch (id) {
        case PACKET_ID_PING_REQ: return Send(PACKET_ID_PING_RES, Packet().Add(packet.Take<int32_t>()).bytes);
        case PACKET_ID_GROUP_CHANGE_REQ:
            player_.channel = packet.Take<int32_t>();
            return Send(PACKET_ID_GROUP_CHANGE_RES, Packet().Add(kDone, player_.channel).bytes);
        case PACKET_ID_GUILD_NUM_CHANGE_REQ:
            player_.guild = packet.Take<int32_t>();
            return Send(PACKET_ID_GUILD_NUM_CHANGE_RES, Packet().Add(kDone, player_.guild).bytes);
        case PACKET_ID_USER_INFO_LIST_REQ: return TellWhereabouts(packet);
        default: return Hear(id, packet);
    }
}

void StandInChatServer::LogIn(Reader& packet) {
    packet.Take<int32_t>();
    player_.id = packet.Take<int64_t>();
    const auto server = packet.Take<int32_t>(), key = packet.Take<int32_t>();
    player_.channel = packet.Take<int32_t>();
    player_.language = packet.Take<int32_t>();
    player_.guild = packet.Take<int32_t>();
    if (server != kServerId) return Dismiss(ChatError::ERROR_INVALID_SERVER_ID);
    const auto isValid = [key](const StandInChatDesk& desk) { return desk.key == key; };
    if (!game_.WithState<StandInChatDesk>(isValid)) return Dismiss(ChatError::ERROR_INVALID_USER);
    player_.isLoggedIn = true;
    player_.login = ++logins_;
    Send(PACKET_ID_LOGIN_V2_RES, Packet().Add(player_.login, player_.channel, player_.language, player_.guild).bytes);
    Welcome();
}

void StandInChatServer::Dismiss(ChatError reason) {
    Send(PACKET_ID_ERROR, Packet().Add(static_cast<int32_t>(reason)).bytes);
    player_ = {};
    plans_.clear();
}

// --- What is said

void StandInChatServer::Hear(PACKET_ID id, Reader& packet) {
    std::vector<int64_t> recipients;
    if (id == PACKET_ID_USER_CHAT_USER_LIST_REQ) {
        for (auto count = packet.Take<int32_t>(); count > 0; --count) recipients.push_back(packet.Take<int64_t>());
    }
    const auto length = packet.Take<uint16_t>();
    const Bytes payload = Base64::Decode(AsText(packet.Take(length)));
    if (IsFlooding()) return Dismiss(ChatError::ERROR_MANY_CHAT_MSG);

    const bool isForGuild = id == PACKET_ID_USER_GUILD_CHAT_REQ;
    const auto answer = static_cast<PACKET_ID>(id + 1);
    if (id == PACKET_ID_USER_CHAT_USER_LIST_REQ) {
        Send(answer, Packet().Add(static_cast<int32_t>(recipients.size())).bytes);
    } else {
        Send(answer, Packet().Add(kDone).bytes);
        SendText(isForGuild ? PACKET_ID_USER_GUILD_CHAT_NOTIFY : PACKET_ID_USER_CHAT_NOTIFY, payload);
    }
    auto message = ReadChat(payload, isForGuild ? ChatChannel::Guild : ChatChannel::World);
    if (message) Answer(*message);
    said_.push_back({id, std::move(message), std::move(recipients)});
}

// Players can't write so fast; the news of a great haul may come together.
bool StandInChatServer::IsFlooding() {
    constexpr double kSeconds = 10;
    constexpr size_t kMost = 60;
    const double now = Time::ExactRealtime();
    std::erase_if(player_.lines, [now](double time) { return now - time > kSeconds; });
    player_.lines.push_back(now);
    return player_.lines.size() > kMost;
}

void StandInChatServer::TellWhereabouts(Reader& packet) {
    std::vector<UserChatInfo> users;
    for (auto count = packet.Take<int32_t>(); count > 0; --count) {
        const auto id = packet.Take<int64_t>();
        if (id == player_.id && player_.channel > 0) users.push_back({id, player_.channel});
        for (const StandIn::Person* person : people_.All()) {
            if (person->PlatformId() == id && person->ChatChannel() > 0) users.push_back({id, person->ChatChannel()});
        }
    }
    Packet reply;
    reply.Add(kDone, static_cast<int32_t>(users.size()));
    for (const auto& [id, channel] : users) reply.Add(id, channel);
    Send(PACKET_ID_USER_INFO_LIST_RES, reply.bytes);
}

void StandInChatServer::Say(const CommonChat& message) {
    const ChatKind* kind = ChatKind::Find(message.chat_type);
    const bool isForGuild = kind && kind->channel == ChatChannel::Guild;
    SendText(isForGuild ? PACKET_ID_USER_GUILD_CHAT_NOTIFY : PACKET_ID_USER_CHAT_NOTIFY, message.GetBytesWithType());
}

void StandInChatServer::Announce(std::string_view text, float seconds) {
    const auto notice = JSONObject::Object({{"type", 1},
                                            {"delay", seconds},
                                            {"market", ""},
                                            {"version", ""},
                                            {"language", "ENG"},
                                            {"msg", JSONObject::Array({text})}});
    SendText(PACKET_ID_SERVER_CHAT_NOTIFY, AsBytes(notice.Print()));
}

void StandInChatServer::AnnounceNewEvents() {
    SendText(PACKET_ID_SERVER_CHAT_NOTIFY, AsBytes(R"({"type":2})"));
}

void StandInChatServer::SendText(PACKET_ID id, ByteView text) {
    const std::string base64 = Base64::Encode(text);
    Send(id, Packet().Add(static_cast<uint16_t>(base64.size())).Add(AsBytes(base64)).bytes);
}

void StandInChatServer::Send(PACKET_ID id, ByteView body) {
    const size_t length = kLengthSize + sizeof id + body.size();
    player_.connection.Write(Packet().Add(static_cast<uint16_t>(length), static_cast<uint16_t>(id)).Add(body).bytes);
}

}  // namespace gh
