/*
 * Runs HTTP exchanges over curl's multi interface without blocking a frame. A NetworkTransfer sets
 * up an easy handle and adds it to the run's shared Connections. Pump, called from a frame hook
 * and by polls and waits, moves the exchanges on; data arrive through OnData, and a finished
 * handle leads back through its private pointer to OnEnd, which takes the status, releases the
 * handle and calls Finish. A handle that was added must be removed once before it is freed;
 * Connections counts those in between.
 */
#include <curl/curl.h>

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/io/Files.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/HttpTransfer.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"

namespace gh {
namespace {

constexpr long kMostRedirections = 5;
constexpr long kReceiveBufferSize = 256 << 10;
// A server that closes an idle connection just as it is used again fails the request, so old ones are not used.
constexpr long kMostIdleSeconds = 20;

template <auto free>
struct FreeWith {
    void operator()(auto* handle) const { free(handle); }
};

// The run's connections. Transfers share them, so a request may outlive the run.
class Connections {
public:
    Connections() {
        // Static, because curl is set up once in a process while each run has its own Connections.
        static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
        if (started == CURLE_OK) multi_.reset(curl_multi_init());
        if (!multi_) throw Error("the HTTP client cannot start");
    }

    bool IsBusy() const { return running_ > 0; }

    void Add(CURL* easy) {
        if (curl_multi_add_handle(multi_.get(), easy) != CURLM_OK) throw Error("the HTTP request cannot start");
        ++running_;
    }

    void Remove(CURL* easy) {
        curl_multi_remove_handle(multi_.get(), easy);
        --running_;
    }

    void Pump();

    void Wait(std::chrono::milliseconds limit) {
        // Without this check curl_multi_poll would sleep for the whole limit even with no exchange
        // to wait for.
        if (IsBusy()) curl_multi_poll(multi_.get(), nullptr, 0, int(limit.count()), nullptr);
        Pump();
    }

private:
    std::unique_ptr<CURLM, FreeWith<curl_multi_cleanup>> multi_;
    int running_ = 0;
};

struct Network {
    Network() {
        AddFrameHook(FramePhase::Begin, [connections = connections] { connections->Pump(); });
    }

    std::shared_ptr<Connections> connections = std::make_shared<Connections>();
};

std::string ExtraCertificates() {
    const auto file = Settings::Get("certificate");
    if (file.empty()) return {};
    const auto pem = Files::ReadText(file);
    if (!pem) throw Error("the certificate file " + file + " is missing");
    return *pem;
}

// Empty when the address has no such part, or is none.
std::string PartOf(const std::string& address, CURLUPart which) {
    const std::unique_ptr<CURLU, FreeWith<curl_url_cleanup>> url(curl_url());
    char* part = nullptr;
    // An address without a scheme gets a guessed one, normally http, so CanBeOverheard treats it
    // as unencrypted.
    if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_GUESS_SCHEME) != CURLUE_OK ||
        curl_url_get(url.get(), which, &part, 0) != CURLUE_OK) {
        return {};
    }
    const std::unique_ptr<char, FreeWith<curl_free>> owned(part);
    return part;
}

bool IsLoopback(const std::string& address) {
    const std::string host = PartOf(address, CURLUPART_HOST);
    return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

class NetworkTransfer final : public HttpTransfer {
public:
    NetworkTransfer(HttpCall call, size_t bodyLimit)
        : HttpTransfer(bodyLimit), call_(std::move(call)), connections_(PerRun<Network>().connections) {
        // A set-up failure becomes the result of the exchange rather than an exception for the
        // caller.
        try {
            SetUpExchange();
            SetUpTrust(ExtraCertificates());
            if (call_.method == "POST")
                SetUpPost();
            else
                SetUpRedirection();
            connections_->Add(easy_.get());
            // Set only after Add has succeeded, since BreakOff removes the handle when this is
            // true.
            running_ = true;
        } catch (const Error& error) {
            Finish(error.what());
        }
    }

    ~NetworkTransfer() override { BreakOff(); }

    void Poll() override { connections_->Pump(); }

    void BreakOff() override {
        // Clearing the flag lets BreakOff run again, as from the destructor after OnEnd. curl
        // wants a handle removed before it is cleaned up.
        if (std::exchange(running_, false)) connections_->Remove(easy_.get());
        easy_.reset();
    }

    void OnEnd(CURLcode result) {
        long code = 0;
        // Must come before BreakOff, which frees the handle.
        curl_easy_getinfo(easy_.get(), CURLINFO_RESPONSE_CODE, &code);
        status = int(code);
        BreakOff();
        // More than one attempt means that OnPostAttempt stopped a repeat; curl's own text would
        // only speak of a callback.
        if (result == CURLE_OK)
            Finish(std::nullopt);
        else
            Finish(attempts_ > 1 ? "the connection was lost" : curl_easy_strerror(result));
    }

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        const CURLcode result = curl_easy_setopt(easy_.get(), option, value);
        if (result != CURLE_OK) throw Error(curl_easy_strerror(result));
    }

    void SetUpExchange() {
        // Lets Pump find the way from a finished handle back to this object.
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_URL, call_.address.c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");  // Addresses come from servers; none may name a local file.
        // An empty name also switches off a proxy from the environment variables.
        if (IsLoopback(call_.address)) Set(CURLOPT_PROXY, "");
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L);  // Breaking off must not wait for a name look-up.
        Set(CURLOPT_MAXAGE_CONN, kMostIdleSeconds);
        Set(CURLOPT_BUFFERSIZE, kReceiveBufferSize);
        Set(CURLOPT_WRITEFUNCTION, &OnData);
        Set(CURLOPT_WRITEDATA, this);
    }

    void SetUpTrust(std::string extraCertificates) {
        // The system's certificates also lie in a folder that is read on demand; reading its one big file costs frames.
        if (curl_version_info(CURLVERSION_NOW)->capath) Set(CURLOPT_CAINFO, static_cast<const char*>(nullptr));
        if (extraCertificates.empty()) return;
        // The copy is needed because the string goes when this method returns, before the
        // connection is made.
        curl_blob blob{extraCertificates.data(), extraCertificates.size(), CURL_BLOB_COPY};
        Set(CURLOPT_CAINFO_BLOB, &blob);
    }

    void SetUpPost() {
        headers_.reset(curl_slist_append(nullptr, ("Content-Type: " + call_.contentType).c_str()));
        // Keeps curl from sending Expect: 100-continue, after which it would hold the body back
        // until the server agrees or a timeout passes.
        headers_.reset(curl_slist_append(headers_.release(), "Expect:"));
        Set(CURLOPT_HTTPHEADER, headers_.get());
        Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(call_.body.size()));
        // curl does not copy the body, so call_ must keep it until the handle is gone. A null
        // pointer would make curl ask a read callback for data, hence the empty text.
        Set(CURLOPT_POSTFIELDS, call_.body.empty() ? "" : AsText(call_.body).data());
        Set(CURLOPT_PREREQFUNCTION, &OnPostAttempt);
        Set(CURLOPT_PREREQDATA, this);
    }

    void SetUpRedirection() {
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, kMostRedirections);
        // What began encrypted stays so: an address with https: does not match the prefix, as its
        // fifth character is s.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, call_.address.starts_with("http:") ? "http,https" : "https");
    }

    static size_t OnData(char* data, size_t, size_t size, void* self) {
        auto& transfer = *static_cast<NetworkTransfer*>(self);
        curl_off_t length = -1;
        curl_easy_getinfo(transfer.easy_.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        // curl says -1 for an unknown length, which Progress expects as 0.
        transfer.announced = std::max<curl_off_t>(length, 0);
        return transfer.Receive(AsBytes({data, size})) ? size : CURL_WRITEFUNC_ERROR;
    }

    // The library sends a request again by itself when a reused connection dies, but the server may have booked the
    // first one. Whether a purchase is repeated is for the game to decide.
    static int OnPostAttempt(void* self, char*, char*, int, int) {
        // curl asks just before it sends: the first time the count becomes 1 and the request may
        // go, the second time it becomes 2 and is stopped.
        return ++static_cast<NetworkTransfer*>(self)->attempts_ > 1 ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
    }

    HttpCall call_;
    // Keeps the multi handle alive until this transfer has removed itself.
    std::shared_ptr<Connections> connections_;
    std::unique_ptr<curl_slist, FreeWith<curl_slist_free_all>> headers_;
    std::unique_ptr<CURL, FreeWith<curl_easy_cleanup>> easy_{curl_easy_init()};
    bool running_ = false;
    int attempts_ = 0;
};

void Connections::Pump() {
    if (!IsBusy()) return;
    int ignored = 0;
    curl_multi_perform(multi_.get(), &ignored);
    while (const CURLMsg* message = curl_multi_info_read(multi_.get(), &ignored)) {
        if (message->msg != CURLMSG_DONE) continue;
        void* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        // OnEnd frees the handle that the message belongs to, so the message must not be used
        // after this call.
        static_cast<NetworkTransfer*>(transfer)->OnEnd(message->data.result);
    }
}

}  // namespace

std::shared_ptr<HttpTransfer> HttpTransfer::OverNetwork(HttpCall call, size_t bodyLimit) {
    auto transfer = std::make_shared<NetworkTransfer>(std::move(call), bodyLimit);
    // Sets the request on its way now instead of at the next frame.
    transfer->Poll();
    return transfer;
}

bool Http::CanBeOverheard(const std::string& address) {
    return PartOf(address, CURLUPART_SCHEME) == "http" && !IsLoopback(address);
}

bool Http::IsBusy() {
    return PerRun<Network>().connections->IsBusy();
}

void Http::WaitForActivity(std::chrono::milliseconds limit) {
    PerRun<Network>().connections->Wait(limit);
}

bool Http::WaitUntilIdle(std::chrono::milliseconds limit) {
    using Clock = std::chrono::steady_clock;
    const auto end = Clock::now() + limit;
    for (auto now = Clock::now(); IsBusy() && now < end; now = Clock::now()) {
        // Rounded up, since a rest of 0.3 ms cut to 0 would spin without waiting.
        WaitForActivity(std::chrono::ceil<std::chrono::milliseconds>(end - now));
    }
    return !IsBusy();
}

}  // namespace gh
