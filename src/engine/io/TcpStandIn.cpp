/*
 * Plays the server inside the process: Connect joins two local sockets, gives one to the client
 * and queues the other until Accept takes it.
 */
#include "engine/io/TcpStandIn.h"

#include <sys/socket.h>

namespace gh {

std::optional<TcpClient> TcpStandIn::Accept() {
    if (waiting_.empty()) return {};
    TcpClient end = std::move(waiting_.front());
    waiting_.pop_front();
    return end;
}

TcpStandIn* TcpStandIn::Serving(std::string_view host, int port) {
    return StandInList<TcpStandIn>::Find([&](const TcpStandIn& it) { return it.host_ == host && it.port_ == port; });
}

Descriptor TcpStandIn::Connect() {
    int ends[2];
    // The empty descriptor leaves the client closed from the start.
    if (refuses || socketpair(AF_UNIX, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0, ends) != 0) return {};
    waiting_.push_back(TcpClient(Descriptor(ends[0])));
    return Descriptor(ends[1]);
}

}  // namespace gh
