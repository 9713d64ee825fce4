#pragma once

#include <memory>
#include <string>

#include "engine/io/HttpCall.h"

namespace gh {

// A small HTTP/1.1 server on the loopback address, to try the client's network. It serves from its own threads as soon
// as it is made, and stops at once when it goes. The handler is called for one request at a time and must leave the
// engine, the log and all per-run state alone; an error that it throws is answered with status 500. The body of status
// 302 says where that leads.
class HttpServer {
public:
    enum class Scheme { Http, Https };

    explicit HttpServer(HttpHandler handler, Scheme scheme = Scheme::Http);
    ~HttpServer();

    int Port() const;
    std::string Address() const;  // "https://127.0.0.1:40123"
    // The self-signed certificate made for this server, for the setting "certificate". Empty without TLS.
    const std::string& CertificatePem() const;
    int ConnectionsAccepted() const;

private:
    class Listener;
    std::unique_ptr<Listener> listener_;
};

}  // namespace gh
