/*
 * Answers requests within the program: Start runs the handler at once, and a StandInTransfer then
 * plays the finished answer back against the engine's clock. Nothing moves between polls; a poll
 * delivers the bytes due by then and, once the delay is over, finishes with success or the staged
 * fault.
 */
#include "engine/io/HttpStandIn.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/io/HttpTransfer.h"

namespace gh {
namespace {

using Fault = HttpAnswer::Fault;

class StandInTransfer final : public HttpTransfer {
public:
    StandInTransfer(HttpAnswer answer, size_t bodyLimit) : HttpTransfer(bodyLimit), answer_(std::move(answer)) {}

    void Poll() override {
        // Stays unfinished until somebody breaks the exchange off.
        if (answer_.fault == Fault::Silence) return;
        const double elapsed = Time::ExactRealtime() - start_;
        // With a delay of 0 the share is 1 at once, and nothing is divided by 0.
        if (answer_.fault != Fault::Drop) ReceiveShare(elapsed < answer_.delay ? elapsed / answer_.delay : 1);
        if (elapsed < answer_.delay) return;
        if (answer_.fault != Fault::Drop) status = answer_.status;
        Finish(answer_.fault == Fault::None ? std::nullopt : std::optional("the connection was lost"));
    }

private:
    // The body trickles in over the delay, so that a download shows progress.
    void ReceiveShare(double share) {
        announced = answer_.body.size();
        // Of 1000 bytes with a delay of 2, 250 are due after 0.5 seconds, or 125 when cut short;
        // announced stays 1000.
        const auto due = size_t(share * double(answer_.fault == Fault::CutShort ? announced / 2 : announced));
        if (due > received) Receive(ByteView(answer_.body).subspan(received, due - received));
    }

    HttpAnswer answer_;
    double start_ = Time::ExactRealtime();
};

}  // namespace

HttpStandIn::HttpStandIn(std::string addressPrefix, HttpHandler handler)
    : addressPrefix_(std::move(addressPrefix)), handler_(std::move(handler)) {}

HttpStandIn::HttpStandIn(std::string addressPrefix, HttpAnswer answer)
    : HttpStandIn(std::move(addressPrefix), [answer = std::move(answer)](const HttpCall&) { return answer; }) {}

HttpStandIn* HttpStandIn::Serving(std::string_view address) {
    return StandInList<HttpStandIn>::Find(
        [address](const HttpStandIn& it) { return address.starts_with(it.addressPrefix_); });
}

std::shared_ptr<HttpTransfer> HttpStandIn::Start(HttpCall call, size_t bodyLimit) {
    // The 500 remains when the handler gives no answer.
    HttpAnswer answer{.status = 500};
    Guarded("an HTTP stand-in", [&] { answer = handler_(call); });
    return std::make_shared<StandInTransfer>(std::move(answer), bodyLimit);
}

}  // namespace gh
