#include "engine/io/TcpClient.h"

#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>

#include <cerrno>
#include <future>
#include <thread>

#include "engine/io/TcpStandIn.h"

namespace gh {
namespace {

using Addresses = std::shared_ptr<const addrinfo>;

Addresses LookUp(const std::string& host, int port, int flags) {
    const addrinfo hints{.ai_flags = flags | AI_NUMERICSERV, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) return nullptr;
    // freeaddrinfo frees the whole chain, so each ai_next stays good as long as this pointer is
    // held.
    return std::shared_ptr<addrinfo>(found, freeaddrinfo);
}

// A name can take seconds to resolve and the call cannot be broken off, so its thread is left to end by itself.
std::future<Addresses> Resolve(const std::string& host, int port) {
    std::promise<Addresses> answer;
    auto future = answer.get_future();
    if (auto literal = LookUp(host, port, AI_NUMERICHOST)) {
        answer.set_value(std::move(literal));
    } else {
        // The thread owns the promise and its own copies of host and port, so the client may be
        // gone before it ends. A future from a promise, unlike one from std::async, does not wait
        // when destroyed.
        std::thread([host, port, answer = std::move(answer)]() mutable {
            answer.set_value(LookUp(host, port, 0));
        }).detach();
    }
    return future;
}

Descriptor StartToConnect(const addrinfo& address) {
    Descriptor client(socket(address.ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
    // With a linger time of zero, closing the socket sends a reset and drops unsent data.
    const linger resetOnClose{.l_onoff = 1, .l_linger = 0};
    const int on = 1;
    setsockopt(client.Get(), SOL_SOCKET, SO_LINGER, &resetOnClose, sizeof resetOnClose);
    // Small writes go out at once instead of waiting to be joined with later ones.
    setsockopt(client.Get(), IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    // EINPROGRESS is the usual answer of a non-blocking connect; ConnectingState finds out later
    // how it ended.
    if (connect(client.Get(), address.ai_addr, address.ai_addrlen) != 0 && errno != EINPROGRESS) return {};
    return client;
}

TcpClient::State ConnectingState(const Descriptor& socket) {
    if (!socket) return TcpClient::State::Closed;
    pollfd watched{.fd = socket.Get(), .events = POLLOUT};
    // A timeout of zero only looks. The socket becomes writable once the attempt has ended either
    // way, and the error flags tell a failure from a success.
    if (poll(&watched, 1, 0) <= 0) return TcpClient::State::Connecting;
    return watched.revents & (POLLERR | POLLHUP) ? TcpClient::State::Closed : TcpClient::State::Connected;
}

bool WouldBlock() {
    return errno == EAGAIN || errno == EINTR;
}

}  // namespace

struct TcpClient::Attempt {
    std::future<Addresses> resolving;
    Addresses addresses;
    // Points into addresses, which must be held as long as this is used.
    const addrinfo* next = nullptr;
};

TcpClient::TcpClient() = default;
TcpClient::TcpClient(Descriptor connected) : socket_(std::move(connected)) {}
TcpClient::TcpClient(TcpClient&&) noexcept = default;
TcpClient& TcpClient::operator=(TcpClient&&) noexcept = default;
TcpClient::~TcpClient() = default;

TcpClient::TcpClient(const std::string& host, int port) {
    if (TcpStandIn* standIn = TcpStandIn::Serving(host, port)) {
        socket_ = standIn->Connect();
    } else if (!host.empty() && port > 0 && port <= 0xFFFF) {
        attempt_ = std::make_unique<Attempt>(Resolve(host, port));
        GoOnConnecting();
    }
}

TcpClient::State TcpClient::Poll() {
    if (attempt_) GoOnConnecting();
    // Nothing can be waiting here while the client still connects, as Write takes bytes only once
    // it is connected.
    SendUnsent();
    return attempt_ ? State::Connecting : socket_ ? State::Connected : State::Closed;
}

// Tries the host's addresses in turn.
void TcpClient::GoOnConnecting() {
    Attempt& attempt = *attempt_;
    // get() leaves the future invalid, so this part is done once. A failed lookup yields null, and
    // with no address to try the client closes below.
    if (attempt.resolving.valid()) {
        if (attempt.resolving.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
        attempt.addresses = attempt.resolving.get();
        attempt.next = attempt.addresses.get();
    }
    State state;
    // An empty socket_ counts as Closed, which starts the first address too. An address that fails
    // at once is followed by the next in the same call; one in progress ends the loop until the
    // next Poll.
    while ((state = ConnectingState(socket_)) == State::Closed && attempt.next) {
        socket_ = StartToConnect(*attempt.next);
        attempt.next = attempt.next->ai_next;
    }
    // Close destroys the Attempt that the reference names, so only the local state may be used
    // after it.
    if (state == State::Closed) Close();
    if (state == State::Connected) attempt_.reset();
}

size_t TcpClient::Read(Bytes& received) {
    if (!IsConnected()) return 0;
    uint8_t piece[kReadSize];
    const ssize_t count = recv(socket_.Get(), piece, sizeof piece, 0);
    if (count > 0) {
        received.insert(received.end(), piece, piece + count);
        return count;
    }
    // A count of zero means that the peer has closed its side; an error that merely says "not now"
    // leaves the connection open.
    if (count == 0 || !WouldBlock()) Close();
    return 0;
}

void TcpClient::Write(ByteView bytes) {
    if (!IsConnected()) return;
    unsent_.insert(unsent_.end(), bytes.begin(), bytes.end());
    SendUnsent();
    // Checked after sending, so only what the socket did not take counts: 4,194,304 bytes left
    // over are allowed, one more closes.
    if (unsent_.size() > kUnsentLimit) Close();
}

void TcpClient::SendUnsent() {
    if (unsent_.empty()) return;
    // Without MSG_NOSIGNAL, sending to a peer that is gone would raise SIGPIPE, which by default
    // ends the process.
    const ssize_t count = send(socket_.Get(), unsent_.data(), unsent_.size(), MSG_NOSIGNAL);
    if (count >= 0)
        unsent_.erase(unsent_.begin(), unsent_.begin() + count);
    else if (!WouldBlock())
        unsent_.clear();  // The peer's last words may still wait; reading finds the end.
}

void TcpClient::Close() {
    *this = TcpClient();
}

}  // namespace gh
