#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/codes/Bytes.h"
#include "engine/io/HttpCall.h"

namespace gh {

class HttpTransfer;

// One HTTP exchange, which starts at once and never blocks a frame. It has no time limit of its own.
//     auto request = HttpRequest::Post(address, AsBytes(text));
//     co_await Until([request] { return request.IsDone(); });
//     if (request.Error()) ...
// Copies stand for the same exchange; it is broken off when the last one goes. Certificates are always checked.
// A POST is never sent twice and follows no redirection. Main thread only.
class HttpRequest {
public:
    static constexpr size_t kDefaultBodyLimit = 64 << 20;
    // What answers a POST is read at once, so a longer one would hold up the game for seconds.
    static constexpr size_t kReplyLimit = 4 << 20;

    // A body longer than the limit is an error.
    static HttpRequest Get(std::string_view address, size_t bodyLimit = kDefaultBodyLimit);
    static HttpRequest Post(std::string_view address, ByteView body);
    static HttpRequest PostForm(std::string_view address, const HttpForm& form);

    bool IsDone() const;
    // Why it failed: no connection, a certificate that is not trusted, a status that is no success, a body cut short.
    const std::optional<std::string>& Error() const;
    int Status() const;  // 0 while the server has not answered
    // Empty until the exchange has succeeded, so half a body is never seen.
    const Bytes& Body() const;
    std::string Text() const;
    size_t BytesReceived() const;
    float Progress() const;  // 0 to 1; stays 0 until the end when the server tells no length

    // Frees the body. An exchange that still runs is broken off and is then done with an error.
    void Dispose() const;

private:
    HttpRequest(HttpCall call, size_t bodyLimit);

    std::shared_ptr<HttpTransfer> transfer_;
};

namespace Http {

// Whether others on the way can read what is sent there. Nobody is on the way within this machine.
bool CanBeOverheard(const std::string& address);

// For tests and tools that step frames by hand, faster than the network answers. An HttpStandIn's exchanges do not
// count, since they follow the engine's clock.
bool IsBusy();
// Blocks until a running exchange has moved on, or for at most that long.
void WaitForActivity(std::chrono::milliseconds limit);
// Blocks until no exchange runs. Answers false when the time ran out first.
bool WaitUntilIdle(std::chrono::milliseconds limit);

}  // namespace Http
}  // namespace gh
