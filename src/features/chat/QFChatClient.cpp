#include "features/chat/QFChatClient.h"

#include "engine/base/Log.h"
#include "engine/codes/ByteOrder.h"

namespace gh {
namespace {

const TemplateComponent<QFChatClient> registered("QFChatClient");

}  // namespace

void QFChatClient::Connect(const std::string& dns, int32_t port) {
    Disconnect();
    m_tcpClient = TcpClient(dns, port);
    isConnecting_ = true;
}

void QFChatClient::Disconnect() {
    m_tcpClient.Close();
    pending_.clear();
    isConnecting_ = m_callbackConnected = false;
}

void QFChatClient::ConnectComplete() {
    m_callbackConnected = false;
    if (m_onConnected) m_onConnected();
}

void QFChatClient::SendPacket(uint16_t protocol, ByteView body) {
    const size_t length = PACKET_HEADER_SIZE + body.size();
    if (length > kLongestFrame) return Log::Warning("A chat message is too long to be sent.");
    ByteWriter<std::endian::big> frame;
    frame.Add(static_cast<uint16_t>(length), protocol).Add(body);
    m_tcpClient.Write(frame.bytes);
}

// The next bytes are read only when no whole frame waits. So a flood fills no memory, and what the server says before
// it closes the connection is heard.
void QFChatClient::Update() {
    if (!IsConnected()) return;
    if (isConnecting_) m_callbackConnected = true;
    isConnecting_ = false;
    if (!HasFrame()) m_tcpClient.Read(pending_);
    if (HasFrame()) HandOn();
}

// None until it is known; 0 for one that no frame has, after which nobody knows where the next one begins.
std::optional<size_t> QFChatClient::FrameLength() const {
    if (pending_.size() < PACKET_LENGTH_SIZE) return std::nullopt;
    const size_t length = ByteReader<std::endian::big>(pending_).Take<uint16_t>();
    return length < PACKET_LENGTH_SIZE || length > kLongestFrame ? 0 : length;
}

bool QFChatClient::HasFrame() const {
    const auto length = FrameLength();
    return length && pending_.size() >= *length;
}

void QFChatClient::HandOn() {
    const size_t length = *FrameLength();
    if (length == 0) return Disconnect();
    frame_.assign(pending_.begin() + PACKET_LENGTH_SIZE, pending_.begin() + length);
    pending_.erase(pending_.begin(), pending_.begin() + length);
    if (m_onRecved) m_onRecved(frame_);
}

}  // namespace gh
