#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/io/HttpCall.h"
#include "engine/io/StandInList.h"

namespace gh {

class HttpTransfer;

// While it lives, it answers in place of the network every request whose address begins with the prefix; of several,
// the newest does. The handler runs inside the call that starts the request, and the answer's delay passes on the
// engine's real-time clock.
//     HttpStandIn gateway("https://game.test/", {.status = 503, .delay = 6});
class HttpStandIn {
public:
    HttpStandIn(std::string addressPrefix, HttpHandler handler);
    HttpStandIn(std::string addressPrefix, HttpAnswer answer);

private:
    friend class HttpRequest;
    static HttpStandIn* Serving(std::string_view address);
    std::shared_ptr<HttpTransfer> Start(HttpCall call, size_t bodyLimit);

    std::string addressPrefix_;
    HttpHandler handler_;
    StandInList<HttpStandIn> listed_{*this};
};

}  // namespace gh
