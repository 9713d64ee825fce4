#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/io/HttpCall.h"

namespace gh {

// A small HTTP/1.1 server on the loopback address, for the stand-in servers. Other users of the machine can reach that
// address, too, so it serves this process alone, and hangs up on anybody else before a word is said. It serves from its
// own threads as soon as it is made, and stops at once when it goes. The handler is called for one request at a time
// and must leave the engine, the log and all per-run state alone; an error that it throws is answered with status 500.
class HttpServer {
public:
    enum class Scheme { Http, Https };

    // Port 0 takes a free one. Throws when the port cannot be had.
    explicit HttpServer(HttpHandler handler, Scheme scheme = Scheme::Http, int port = 0);
    ~HttpServer();

    int Port() const;
    std::string Address() const;  // "https://127.0.0.1:40123"
    // The self-signed certificate made for this server, for Http::Trust. Empty without TLS.
    const std::string& CertificatePem() const;
    int ConnectionsAccepted() const;

    // Keeps the handler out while another thread reads or changes what it works on.
    [[nodiscard]] std::unique_lock<std::mutex> Lock() const;

private:
    class Listener;
    std::unique_ptr<Listener> listener_;
};

}  // namespace gh
