#pragma once

#include <cstddef>
#include <functional>
#include <optional>
#include <string>

#include "engine/io/HttpRequest.h"

namespace gh {

// One file on its way from a content server, over a secure connection only. What stalls, breaks off or fails its check
// is fetched once more, so it always comes to an end.
//
//     Download picture(address, kSizeLimit, [](ByteView body) { return Png::Decode(body).has_value(); });
//     co_await Until([&] { return picture.Advance(); });
//     if (!picture.Failure()) Files::Write(path, picture.Body());
class Download {
public:
    using Check = std::function<bool(ByteView body)>;

    static constexpr int kAttempts = 2;
    static constexpr float kStallSeconds = 15;  // Real seconds without a byte.

    Download(std::string address, size_t sizeLimit, Check isSound);

    bool Advance();  // Once a frame. Answers whether it is over.

    const std::string& Address() const { return address_; }
    size_t BytesReceived() const { return received_; }
    const std::optional<std::string>& Failure() const { return failure_; }  // In words for the log.
    ByteView Body() const;                                                  // After a success.

private:
    void BeginAttempt();
    void FailAttempt(std::string reason);

    std::string address_;
    size_t sizeLimit_;
    Check isSound_;

    std::optional<HttpRequest> request_;
    int attempts_ = 0;
    size_t received_ = 0;
    double lastByteTime_ = 0;
    bool succeeded_ = false;
    std::optional<std::string> failure_;
};

// The address of a file or folder below another, whether or not that ends in a slash.
std::string AddressBelow(std::string_view folder, std::string_view name);

// Whether a name from outside stays inside the folder that it is joined to, and is none of the client's hidden files.
bool IsPlainFileName(std::string_view name);

}  // namespace gh
