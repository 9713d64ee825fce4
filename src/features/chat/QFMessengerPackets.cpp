// What QFMessenger says to the chat server, and hears from it.

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/codes/Base64.h"
#include "engine/codes/ByteOrder.h"
#include "features/chat/ChatKinds.h"
#include "features/chat/QFChatClient.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"

namespace gh {
namespace {

using PacketReader = ByteReader<std::endian::big>;
using PacketWriter = ByteWriter<std::endian::big>;

// A type of its own, so that the call to AddTo in Send picks the overload that writes a length
// before the characters.
struct PacketText {
    std::string base64;
};

// The bytes are turned into Base64 text before they go into a packet, and TakeText undoes the same
// step on the way in.
PacketText Packed(const CommonChat& message) {
    return {Base64::Encode(message.GetBytesWithType())};
}

// The type of the argument decides how many bytes are written, so changing a parameter from
// int32_t to int64_t changes the packet's layout.
void AddTo(PacketWriter& packet, std::integral auto number) {
    packet.Add(number);
}

// Two bytes of length, then the characters, which is the shape that TakeText reads. Three bytes of
// message become four characters of Base64, so the length says 4, not 3.
void AddTo(PacketWriter& packet, const PacketText& text) {
    packet.Add(static_cast<uint16_t>(text.base64.size())).Add(AsBytes(text.base64));
}

// A count of four bytes, then eight bytes for each id: two ids take 4 + 2 * 8 = 20 bytes. An empty
// list is still sent, as a count of 0.
void AddTo(PacketWriter& packet, const std::vector<int64_t>& ids) {
    packet.Add(static_cast<int32_t>(ids.size()));
    for (const int64_t id : ids) packet.Add(id);
}

// Empty for a text that is no Base64.
Bytes TakeText(PacketReader& packet) {
    // The length has to be read first, in a statement of its own. The text is then taken whole
    // even if it proves to be no Base64, so the reader stands behind it either way.
    const auto length = packet.Take<uint16_t>();
    return Base64::TryDecode(AsText(packet.Take(length))).value_or(Bytes());
}

std::vector<UserChatInfo> TakeUsers(PacketReader& packet) {
    std::vector<UserChatInfo> users;
    // This number isn't used, but it must be taken to bring the reader to the count.
    packet.Take<int32_t>();
    // A count of zero or less gives an empty list. Nothing is reserved by the count, so one that
    // is too large just runs into the end of the packet, and OnRecved then drops the packet as a
    // whole.
    for (auto count = packet.Take<int32_t>(); count > 0; --count) {
        const auto id = packet.Take<int64_t>();
        users.push_back({id, packet.Take<int32_t>()});
    }
    return users;
}

void ReceiveChat(const Bytes& payload, ChatChannel channel) {
    // A payload that ReadChat makes no message of is dropped silently. That includes the empty one
    // that TakeText returns for bad Base64.
    if (const auto message = ReadChat(payload, channel)) message->ReceiveChat();
}

}  // namespace

// --- Sending

template <class... Fields>
void QFMessenger::Send(PACKET_ID id, const Fields&... fields) {
    // Every packet sent through here starts with the user's two numbers. The fields follow in the
    // order of the arguments, since a fold over the comma runs from left to right, so the order in
    // a call is the order in the packet.
    PacketWriter packet;
    packet.Add(m_channelUserID, m_userSeq);
    (AddTo(packet, fields), ...);
    Client().SendPacket(id, packet.bytes);
}

void QFMessenger::SendLogin() {
    constexpr int32_t kChannel = 1;
    // The login doesn't go through Send because it begins differently: the channel comes first,
    // and there is no m_userSeq, which the server only tells in its answer.
    PacketWriter packet;
    packet.Add(kChannel, m_channelUserID, svr_info.gameServerID, svr_info.loginKey, m_chattingGroupNum,
               svr_info.lang_code, svr_info.guild_num);
    Client().SendPacket(PACKET_ID_LOGIN_V2_REQ, packet.bytes);
}

void QFMessenger::SendPing() {
    // The number is one more than that of the last ping answer; see Receive.
    Send(PACKET_ID_PING_REQ, m_pingNum);
}

void QFMessenger::SendChangeGroup(int32_t group) {
    // m_chattingGroupNum stays as it is until the answer arrives in Receive.
    Send(PACKET_ID_GROUP_CHANGE_REQ, group);
}

void QFMessenger::SendChangeGuild(int32_t guildId) {
    Send(PACKET_ID_GUILD_NUM_CHANGE_REQ, guildId);
}

void QFMessenger::SendUserChat2(const CommonChat& message) {
    Send(PACKET_ID_USER_CHAT_REQ, Packed(message));
}

void QFMessenger::SendUserGuildChat2(const CommonChat& message) {
    Send(PACKET_ID_USER_GUILD_CHAT_REQ, Packed(message));
}

void QFMessenger::SendUserListChat2(const CommonChat& message, const std::vector<int64_t>& platformIds) {
    // Here the receivers stand before the text, with their own count.
    Send(PACKET_ID_USER_CHAT_USER_LIST_REQ, platformIds, Packed(message));
}

void QFMessenger::SendUserInfoList(const std::vector<int64_t>& platformIds) {
    Send(PACKET_ID_USER_INFO_LIST_REQ, platformIds);
}

// --- Receiving

// A broken packet, which anybody may have sent through the server, is passed over.
void QFMessenger::OnRecved(ByteView frame) {
    try {
        // Only running out of data is caught here; any other exception goes on to the caller.
        Receive(frame);
    } catch (const EndOfDataError& error) {
        Log::Info(std::string("A broken chat message is dropped: ") + error.what());
    }
}

void QFMessenger::Receive(ByteView frame) {
    constexpr int32_t kSuccess = 1;
    PacketReader packet(frame);
    switch (packet.Take<uint16_t>()) {
        case PACKET_ID_ERROR: return Window().OnRecvError(ChatError{packet.Take<int32_t>()});
        // The sum is made unsigned, so that it wraps instead of overflowing: after 2147483647
        // comes -2147483648, and after 0xFFFFFFFF comes 0.
        case PACKET_ID_PING_RES: m_pingNum = static_cast<int32_t>(packet.Take<uint32_t>() + 1); return;
        case PACKET_ID_LOGIN_V2_RES: {
            // Fields are taken into locals one by one because the order in which a call's
            // arguments are evaluated is not fixed. Only the last field may be read inside the
            // call.
            const auto userSeq = packet.Take<int64_t>();
            const auto group = packet.Take<int32_t>();
            packet.Take<int32_t>();  // The language.
            return RecvLogin(userSeq, group, packet.Take<int32_t>());
        }
        case PACKET_ID_GROUP_CHANGE_RES: {
            const bool isDone = packet.Take<int32_t>() == kSuccess;
            // The group that the server names is kept whether or not the change was done. If the
            // packet ends before it, Take throws and the old group stays.
            m_chattingGroupNum = packet.Take<int32_t>();
            return Window().OnRecvChangeGroup(isDone, m_chattingGroupNum);
        }
        case PACKET_ID_GUILD_NUM_CHANGE_RES: {
            const bool isDone = packet.Take<int32_t>() == kSuccess;
            return Window().OnRecvChangeGuild(isDone, packet.Take<int32_t>());
        }
        // World and guild messages differ only in the channel that is handed to ReadChat; the
        // message's own type then decides what happens.
        case PACKET_ID_USER_CHAT_NOTIFY: return ReceiveChat(TakeText(packet), ChatChannel::World);
        case PACKET_ID_USER_GUILD_CHAT_NOTIFY: return ReceiveChat(TakeText(packet), ChatChannel::Guild);
        case PACKET_ID_SERVER_CHAT_NOTIFY: return Window().OnRecvServerChatNotify(ToText(TakeText(packet)));
        case PACKET_ID_USER_WHISPER_NOTIFY: return Window().OnRecvUserWhisperChatNotify(ToText(TakeText(packet)));
        case PACKET_ID_USER_INFO_LIST_RES: return Window().OnRecvUserInfoList(TakeUsers(packet));
        default: return;  // That something was sent well; what was sent comes back as a notice.
    }
}

}  // namespace gh
