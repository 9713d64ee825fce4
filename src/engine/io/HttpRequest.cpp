#include "engine/io/HttpRequest.h"

#include <algorithm>

#include "engine/io/HttpStandIn.h"
#include "engine/io/HttpTransfer.h"

namespace gh {

HttpRequest::HttpRequest(HttpCall call, size_t bodyLimit) {
    HttpStandIn* standIn = HttpStandIn::Serving(call.address);
    transfer_ =
        standIn ? standIn->Start(std::move(call), bodyLimit) : HttpTransfer::OverNetwork(std::move(call), bodyLimit);
}

HttpRequest HttpRequest::Get(std::string_view address, size_t bodyLimit) {
    return {{.address = std::string(address)}, bodyLimit};
}

HttpRequest HttpRequest::Post(std::string_view address, ByteView body) {
    // The bytes are copied, so the caller's may go at once.
    return {{"POST", std::string(address), "application/octet-stream", Bytes(body.begin(), body.end())}, kReplyLimit};
}

HttpRequest HttpRequest::PostForm(std::string_view address, const HttpForm& form) {
    return {{"POST", std::string(address), "application/x-www-form-urlencoded", ToBytes(EncodeForm(form))},
            kReplyLimit};
}

bool HttpRequest::IsDone() const {
    if (!transfer_->done) transfer_->Poll();
    return transfer_->done;
}

const std::optional<std::string>& HttpRequest::Error() const {
    return transfer_->error;
}

int HttpRequest::Status() const {
    return transfer_->status;
}

const Bytes& HttpRequest::Body() const {
    return transfer_->body;
}

std::string HttpRequest::Text() const {
    return ToText(Body());
}

size_t HttpRequest::BytesReceived() const {
    return transfer_->received;
}

float HttpRequest::Progress() const {
    if (IsDone()) return 1;
    // 300 of 1200 bytes give 0.25. A length of 0 means unknown, and min caps a body longer than
    // announced.
    return transfer_->announced == 0 ? 0 : std::min(1.f, float(transfer_->received) / float(transfer_->announced));
}

void HttpRequest::Dispose() const {
    transfer_->BreakOff();
    // A fresh Bytes gives the memory back, where clear would keep it.
    transfer_->body = Bytes();
    // An exchange that had already ended keeps its own outcome.
    if (!transfer_->done) transfer_->error = "the request was broken off";
    transfer_->done = true;
}

}  // namespace gh
