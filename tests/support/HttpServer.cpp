/*
 * Listens on the loopback address with one accepting thread and gives each connection its own
 * thread, which reads a request, lets the handler answer it and writes the answer, again and again
 * until the connection ends. Bytes read beyond a request stay in that connection's buffer and
 * begin the next one. The threads share the handler, which runs under a mutex, and a promise that
 * the destructor fulfils to end the accepting loop and cut waiting answers short.
 */
#include "support/HttpServer.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstring>
#include <future>
#include <list>
#include <optional>
#include <thread>

#include "engine/base/Error.h"
#include "engine/io/Descriptor.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "support/ServerStream.h"

namespace gh {
namespace {

using Fault = HttpAnswer::Fault;

// Compared before each read, so the buffer can pass this by what one read brings. The body's limit
// is held against its announced size, before any wait for the rest.
constexpr size_t kHeadLimit = 64 << 10;
constexpr size_t kBodyLimit = 64 << 20;
constexpr std::string_view kEndOfHead = "\r\n\r\n";

struct Head {
    HttpCall call;
    size_t bodySize = 0;
    bool keepAlive = true;
};

// Throws when the head is not that of a request which this server can read.
Head ReadHead(std::string_view text, const std::string& serverAddress) {
    const auto lines = Strings::Split(text, "\r\n");
    const auto words = Strings::Words(lines.front());
    if (words.size() != 3 || !words[1].starts_with('/')) throw FormatError("not a request");

    // "GET /a HTTP/1.1" becomes the method GET and the server's address followed by "/a". With
    // another version the connection ends after one answer.
    Head head{.call = {.method = words[0], .address = serverAddress + words[1]}, .keepAlive = words[2] == "HTTP/1.1"};
    for (const std::string_view line : std::span(lines).subspan(1)) {
        const size_t colon = line.find(':');
        const auto name = Strings::ToLower(line.substr(0, colon));
        const auto value = Strings::Trim(line.substr(colon + 1));
        // Without a colon, npos + 1 wraps to 0 and both halves are the whole line, so the test can
        // wait until here. Transfer encodings are refused because Content-Length alone tells where
        // a body ends.
        if (colon == std::string_view::npos || name == "transfer-encoding") throw FormatError("unreadable header");
        if (name == "content-length") head.bodySize = ParseNumber<uint64_t>(value);
        if (name == "content-type") head.call.contentType = value;
        if (name == "connection" && Strings::EqualsIgnoreCase(value, "close")) head.keepAlive = false;
    }
    if (head.bodySize > kBodyLimit) throw OverflowError("the body is too long");
    return head;
}

// None when the client has gone.
std::optional<Head> ReadRequest(ServerStream& stream, std::string& buffer, const std::string& serverAddress) {
    size_t headSize;
    // The buffer is searched before the first read, since the last request's reads may have
    // brought this one too, and the client would then send nothing more.
    while ((headSize = buffer.find(kEndOfHead)) == std::string::npos) {
        if (buffer.size() > kHeadLimit) throw OverflowError("the head is too long");
        if (!stream.ReadMore(buffer)) return {};
    }
    Head head = ReadHead(std::string_view(buffer).substr(0, headSize), serverAddress);
    buffer.erase(0, headSize + kEndOfHead.size());
    while (buffer.size() < head.bodySize) {
        if (!stream.ReadMore(buffer)) return {};
    }
    head.call.body = ToBytes(std::string_view(buffer).substr(0, head.bodySize));
    buffer.erase(0, head.bodySize);
    return head;
}

// Answers whether the connection can serve another request.
bool Send(ServerStream& stream, const HttpAnswer& answer) {
    if (answer.fault == Fault::Drop) return false;
    const size_t size = answer.body.size();
    std::string head = Format("HTTP/1.1 {0} \r\nContent-Length: {1}", answer.status, size);
    if (answer.status == 302) head += "\r\nLocation: " + ToText(answer.body);
    head += kEndOfHead;
    // A body of 101 bytes that is cut short is announced as 101, but only 50 are sent. The result
    // is then false, which closes the connection, so the client meets its end instead of waiting
    // for the rest.
    const bool whole = answer.fault != Fault::CutShort;
    return stream.Write(AsBytes(head)) && stream.Write(ByteView(answer.body).first(whole ? size : size / 2)) && whole;
}

void SwitchOn(const Descriptor& socket, int level, int option) {
    const int on = 1;
    setsockopt(socket.Get(), level, option, &on, sizeof on);
}

// Signals are the main thread's business, and a write to a client that has gone must not end the program.
void BlockSignalsInThisThread() {
    // New threads inherit this mask, so a call in the acceptor covers the connections' threads as
    // well. With SIGPIPE blocked, such a write fails with an error instead.
    sigset_t all;
    sigfillset(&all);
    pthread_sigmask(SIG_BLOCK, &all, nullptr);
}

}  // namespace

// One thread accepts, and each connection has a thread that serves it.
class HttpServer::Listener {
public:
    // The thread starts last, because it and its connections read the identity and the address,
    // and the address needs the port that Listen finds.
    Listener(HttpHandler handler, Scheme scheme) : handler_(std::move(handler)) {
        if (scheme == Scheme::Https) identity.emplace();
        Listen();
        address = Format("{0}://127.0.0.1:{1}", identity ? "https" : "http", port);
        acceptor_ = std::jthread([this] { AcceptAll(); });
    }

    // The promise comes first, so that the acceptor, woken by the shutdown of its socket, finds it
    // fulfilled and returns. Only after the join may this thread touch the list. Shutting the
    // connections down wakes reads that block in them, and clear() joins their threads.
    ~Listener() {
        stop_.set_value();
        shutdown(socket_.Get(), SHUT_RDWR);
        acceptor_.join();
        for (const auto& connection : connections_) shutdown(connection.socket.Get(), SHUT_RDWR);
        connections_.clear();
    }

    int port = 0;
    std::string address;
    std::optional<TlsIdentity> identity;
    std::atomic<int> accepted = 0;
    std::mutex handlerMutex;

private:
    // Members are destroyed in reverse order: the thread is joined while the socket and the flag
    // that it uses still exist.
    struct Connection {
        Descriptor socket;
        std::atomic<bool> ended = false;
        std::jthread thread;
    };

    // Binding to port 0 lets the system choose a free one, and getsockname tells which.
    void Listen() {
        socket_ = Descriptor(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0));
        sockaddr_in local{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        auto* generic = reinterpret_cast<sockaddr*>(&local);
        socklen_t size = sizeof local;
        if (bind(socket_.Get(), generic, size) != 0 || listen(socket_.Get(), SOMAXCONN) != 0 ||
            getsockname(socket_.Get(), generic, &size) != 0) {
            throw Error(Format("cannot listen: {0}", std::strerror(errno)));
        }
        port = ntohs(local.sin_port);
    }

    // Returns true as soon as the server stops, and false once the time is over. With 0 it only
    // looks.
    bool StopsWithin(float seconds) const {
        return stopped_.wait_for(std::chrono::duration<double>(seconds)) == std::future_status::ready;
    }

    void AcceptAll() {
        BlockSignalsInThisThread();
        while (true) {
            Descriptor client(accept4(socket_.Get(), nullptr, nullptr, SOCK_CLOEXEC));
            connections_.remove_if([](const Connection& connection) { return connection.ended.load(); });
            if (StopsWithin(client ? 0 : 0.01f)) return;  // The pause keeps a lack of descriptors from spinning.
            if (!client) continue;
            ++accepted;
            SwitchOn(client, IPPROTO_TCP, TCP_NODELAY);
            // The element is in the list before its thread starts, because the thread keeps a
            // reference to it. A list does not move its elements when others come and go.
            auto& connection = connections_.emplace_back(std::move(client));
            connection.thread = std::jthread([this, &connection] { Serve(connection); });
        }
    }

    void Serve(Connection& connection) {
        try {
            ServerStream stream(connection.socket.Get(), identity ? &*identity : nullptr);
            for (std::string buffer; ServeRequest(stream, buffer);) {
            }
        } catch (const std::exception&) {
            // Whoever does not speak HTTP is hung up on.
        }
        // The descriptor stays open until the acceptor drops the connection, so it is the shutdown
        // that tells the client. The flag comes last: whoever sees it can join this thread almost
        // without waiting.
        shutdown(connection.socket.Get(), SHUT_RDWR);
        connection.ended = true;
    }

    bool ServeRequest(ServerStream& stream, std::string& buffer) {
        const auto request = ReadRequest(stream, buffer, address);
        if (!request) return false;
        const HttpAnswer answer = Answer(request->call);
        // Swallows what the client sends, unanswered, until it leaves or the destructor shuts the
        // socket down.
        if (answer.fault == Fault::Silence) {
            while (stream.ReadMore(buffer)) buffer.clear();
            return false;
        }
        // The wait for a stop doubles as the delay: with 2, the answer leaves after two seconds,
        // or not at all if the server stops meanwhile.
        return !StopsWithin(answer.delay) && Send(stream, answer) && request->keepAlive;
    }

    HttpAnswer Answer(const HttpCall& call) {
        // Held for the handler alone, so a delayed answer on one connection does not hold up the
        // others.
        const std::lock_guard lock(handlerMutex);
        try {
            return handler_(call);
        } catch (const std::exception& error) {
            return {.body = ToBytes(error.what()), .status = 500};
        }
    }

    HttpHandler handler_;
    Descriptor socket_;
    std::promise<void> stop_;
    std::shared_future<void> stopped_ = stop_.get_future();
    std::list<Connection> connections_;  // the acceptor's alone while it runs
    std::jthread acceptor_;
};

HttpServer::HttpServer(HttpHandler handler, Scheme scheme)
    : listener_(std::make_unique<Listener>(std::move(handler), scheme)) {}

HttpServer::~HttpServer() = default;

int HttpServer::Port() const {
    return listener_->port;
}

std::string HttpServer::Address() const {
    return listener_->address;
}

const std::string& HttpServer::CertificatePem() const {
    static const std::string none;
    return listener_->identity ? listener_->identity->CertificatePem() : none;
}

int HttpServer::ConnectionsAccepted() const {
    return listener_->accepted;
}

}  // namespace gh
