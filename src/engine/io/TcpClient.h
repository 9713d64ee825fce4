#pragma once

#include <memory>
#include <string>

#include "engine/codes/Bytes.h"
#include "engine/io/Descriptor.h"

namespace gh {

// One TCP connection that never blocks and never throws: any failure just closes it. Each call moves it on, so its
// owner asks once a frame, and nothing needs a lock.
class TcpClient {
public:
    enum class State { Connecting, Connected, Closed };

    static constexpr size_t kReadSize = 4096;
    static constexpr size_t kUnsentLimit = 4 << 20;  // A peer that lets this much pile up is taken for dead.

    TcpClient();  // closed
    // Starts to connect to a host name or a literal address.
    TcpClient(const std::string& host, int port);
    TcpClient(TcpClient&&) noexcept;
    TcpClient& operator=(TcpClient&&) noexcept;
    ~TcpClient();

    State Poll();
    bool IsConnected() { return Poll() == State::Connected; }

    // Appends what has arrived, at most kReadSize bytes, and answers how many. That the peer has closed is noticed
    // here, after its last bytes.
    size_t Read(Bytes& received);
    // Takes a copy. Does nothing unless connected.
    void Write(ByteView bytes);
    // Resets the connection at once; what is unsent is dropped.
    void Close();

private:
    friend class TcpStandIn;
    struct Attempt;

    explicit TcpClient(Descriptor connected);
    void GoOnConnecting();
    void SendUnsent();

    std::unique_ptr<Attempt> attempt_;  // while connecting
    Descriptor socket_;
    Bytes unsent_;
};

}  // namespace gh
