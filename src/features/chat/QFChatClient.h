#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "engine/codes/Bytes.h"
#include "engine/io/TcpClient.h"
#include "engine/scene/Component.h"

namespace gh {

// The connection to the chat server, which carries frames: two bytes for the whole frame's length, two for the id of
// the packet, and its body, all with the highest byte first. It hands on one received frame in a frame of the game.
class QFChatClient : public Component {
public:
    static constexpr size_t PACKET_LENGTH_SIZE = 2, PACKET_HEADER_SIZE = 4;
    static constexpr size_t kLongestFrame = 0x7FFF;

    void SetConnectCallback(std::function<void()> callback) { m_onConnected = std::move(callback); }
    void SetRecvCallback(std::function<void(ByteView)> callback) { m_onRecved = std::move(callback); }  // Id and body.

    void Connect(const std::string& dns, int32_t port);  // In place of any former connection.
    void Disconnect();
    bool IsConnected() { return m_tcpClient.IsConnected(); }
    // Whoever started to connect asks whether it has come about, and completes it.
    bool IsCallbackedConnected() const { return m_callbackConnected; }
    void ConnectComplete();

    void SendPacket(uint16_t protocol, ByteView body);  // Does nothing while it is not connected.

    void Update() override;

private:
    std::optional<size_t> FrameLength() const;
    bool HasFrame() const;
    void HandOn();

    TcpClient m_tcpClient;
    Bytes pending_, frame_;  // What has come and is not yet handed on; what is being handed on.
    std::function<void()> m_onConnected;
    std::function<void(ByteView)> m_onRecved;
    bool isConnecting_ = false, m_callbackConnected = false;
};

}  // namespace gh
