#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/io/HttpCall.h"

namespace gh {

// What stands behind an HttpRequest: an exchange over the network or with a stand-in.
class HttpTransfer {
public:
    static std::shared_ptr<HttpTransfer> OverNetwork(HttpCall call, size_t bodyLimit);

    explicit HttpTransfer(size_t bodyLimit) : bodyLimit_(bodyLimit) {}
    virtual ~HttpTransfer() = default;

    virtual void Poll() = 0;
    virtual void BreakOff() {}

    bool done = false;
    int status = 0;
    std::optional<std::string> error;
    Bytes body;
    size_t received = 0;
    size_t announced = 0;

protected:
    // Answers false when the body grows past the limit.
    bool Receive(ByteView piece);
    void Finish(std::optional<std::string> failure);

private:
    size_t bodyLimit_;
    Bytes arriving_;
};

}  // namespace gh
