#include "app/startup/Download.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {

Download::Download(std::string address, size_t sizeLimit, Check isSound)
    : address_(std::move(address)), sizeLimit_(sizeLimit), isSound_(std::move(isSound)) {
    // A checksum finds damage, not forgery.
    if (address_.starts_with("https://")) {
        BeginAttempt();
    } else {
        failure_ = "its address is not that of a secure connection";
    }
}

bool Download::Advance() {
    if (succeeded_ || failure_) return true;
    if (const size_t received = request_->BytesReceived(); std::exchange(received_, received) != received) {
        lastByteTime_ = Time::ExactRealtime();
    }

    if (!request_->IsDone()) {
        if (Time::ExactRealtime() - lastByteTime_ >= kStallSeconds) FailAttempt("the server has stopped sending");
    } else if (request_->Error()) {
        FailAttempt(*request_->Error());
    } else if (!isSound_(request_->Body())) {
        FailAttempt("it arrived damaged");
    } else {
        succeeded_ = true;
    }
    return succeeded_ || failure_;
}

ByteView Download::Body() const {
    return succeeded_ ? ByteView(request_->Body()) : ByteView();
}

void Download::BeginAttempt() {
    ++attempts_;
    request_ = HttpRequest::Get(address_, sizeLimit_);
    received_ = 0;
    lastByteTime_ = Time::ExactRealtime();
}

void Download::FailAttempt(std::string reason) {
    request_.reset();
    if (attempts_ == kAttempts) {
        failure_ = std::move(reason);
        return;
    }
    Log::Info(Format("A download begins again: {0}.", reason));
    BeginAttempt();
}

std::string AddressBelow(std::string_view folder, std::string_view name) {
    return Format("{0}/{1}", Strings::TrimEnd(folder, "/"), UrlEncode(name));
}

bool IsPlainFileName(std::string_view name) {
    constexpr size_t kLongest = 200;
    const auto isHarmful = [](unsigned char letter) { return letter < ' ' || letter == '/' || letter == '\\'; };
    return !name.empty() && name.size() <= kLongest && !name.starts_with('.') && !Strings::Contains(name, "..") &&
           std::ranges::none_of(name, isHarmful);
}

}  // namespace gh
