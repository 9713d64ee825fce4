#pragma once

#include <deque>
#include <optional>
#include <string>
#include <string_view>

#include "engine/io/StandInList.h"
#include "engine/io/TcpClient.h"

namespace gh {

// While it lives, clients of this host and port are connected to it in memory. What one end writes, the other can
// read at once.
class TcpStandIn {
public:
    TcpStandIn(std::string host, int port) : host_(std::move(host)), port_(port) {}

    // The server's end of the oldest connection that has not been taken yet.
    std::optional<TcpClient> Accept();

    bool refuses = false;

private:
    friend class TcpClient;
    static TcpStandIn* Serving(std::string_view host, int port);
    Descriptor Connect();

    std::string host_;
    int port_;
    std::deque<TcpClient> waiting_;
    StandInList<TcpStandIn> listed_{*this};
};

}  // namespace gh
