#include "net/QFNetResult.h"

#include <utility>

#include "app/Game.h"
#include "core/JSONObjectPool.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/io/HttpRequest.h"
#include "engine/text/Format.h"
#include "net/PacketSecurity.h"
#include "net/QFNetwork.h"
#include "net/QFSecManager.h"
#include "net/QFServerManager.h"
#include "net/Refusals.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// What cannot be parsed is a null node, which the dispatch takes for an unreadable reply.
JSONObject::Owned ParseReply(std::string_view text) {
    try {
        return JSONObjectPool::New(text);
    } catch (const Error&) {
        return JSONObjectPool::nullJO();
    }
}

}  // namespace

QFNetResult::QFNetResult(JSONObject::Owned managedJson)
    : server_id(QFServerManager::GetCurrentServer()), m_jsondata(std::move(managedJson)) {}

QFNetResult::~QFNetResult() = default;

void QFNetResult::SetCallback(const Referable& owner, SuccessCallbackMethod callback) {
    delSuccessCallback = [owner = Ref(owner), callback = std::move(callback)](QFNetResult& result) {
        if (owner) callback(result);
    };
}

JSONObject QFNetResult::GetJsonDataObj() const {
    return m_jsondata && m_jsondata->HasField("reqdata") ? *RequestJSONData()["reqdata"] : JSONObject::Object();
}

void QFNetResult::Release() {
    JSONObjectPool::Store(std::exchange(m_resultjsondata, nullptr));
    JSONObjectPool::Store(std::exchange(m_jsondata, nullptr));
}

// --- The exchange

void QFNetResult::SendPacket() {
    StopDownload();
    StartDownload();
}

void QFNetResult::StartDownload() {
    sentAt_ = Time::ExactRealtime();
    downloadCoroutineRef = QFNetwork::Instance().StartRoutine(Download(shared_from_this()));
}

void QFNetResult::StopDownload() {
    std::exchange(downloadCoroutineRef, nullptr).Stop();
}

Routine QFNetResult::Download(QFNetResultPtr self) {
    const std::string address = QFServerManager::ServerAddressByServerType(self->server_id);
    const std::string body = PacketSecurity::Encrypt(self->m_jsondata->Print(), QFSecManager::aes_key);
    self->www = std::make_unique<HttpRequest>(HttpRequest::Post(address, AsBytes(body)));
    if (QFNetwork::LockCount() > 0) Game::Suspend();

    co_await Until([&self] { return self->www->IsDone(); });
    if (self->www->Error())
        self->EndWithoutReply(*self->www->Error());
    else if (!self->ReadReply())
        self->EndWithoutReply("the answer does not decipher");
    else
        self->DOWNLOAD_SUCCESS_PROCESS();
}

bool QFNetResult::ReadReply() {
    const auto text = PacketSecurity::Decrypt(www->Text(), QFSecManager::aes_key);
    if (!text || text->empty()) return false;
    m_resultjsondata = ParseReply(*text);
    return true;
}

// Counts real seconds, so that neither a sped-up nor a paused battle bends the limits, and also those between frames.
void QFNetResult::UpdateTimer() {
    const double elapsedTime = Time::ExactRealtime() - sentAt_;
    if (!www) return;
    if (IsLock && elapsedTime >= indicator_trigger_limit && !GameUI::IsPlayingNetDelayIndicator())
        GameUI::PlayNetDelayIndicator();
    if (elapsedTime >= timeout && !www->IsDone()) {
        StopDownload();
        EndWithoutReply("no answer in time");
    }
}

void QFNetResult::RELEASE_WWW() {
    www.reset();
}

// --- Its ends

void QFNetResult::RefuseUnsent(int32_t code) {
    retCode = code;
    IsDone = true;
}

void QFNetResult::DOWNLOAD_SUCCESS_PROCESS() {
    RELEASE_WWW();
    IsDone = true;
}

void QFNetResult::EndWithoutReply(std::string_view reason) {
    Log::Warning(Format("{0} failed: {1}", Api(), reason));
    RELEASE_WWW();
    QFNetwork::ProcessingPacket = nullptr;
    QFNetwork::RemoveFirstPacketInQueue(*this);
    if (isTimeOutRequest)
        TIMEOUT_CHECK_PACKET_PROCESS();
    else
        DOWNLOAD_ERROR_PROCESS();
}

void QFNetResult::DOWNLOAD_ERROR_PROCESS() {
    FAILED_PACKET_PROCESS();
    QFNetwork::UnlockUnlessHeld();
}

// The next frame asks the player whether to try again.
void QFNetResult::FAILED_PACKET_PROCESS() {
    QFNetwork::FailedPacket = shared_from_this();
    GameUI::StopNetDelayIndicator();
}

void QFNetResult::TIMEOUT_CHECK_PACKET_PROCESS() {
    ++QFNetwork::sent_Sequence;
    isTimeOutPacketProcess = true;
    QFNetwork::UnlockUnlessHeld();
}

// --- Trying again

void QFNetResult::PrepareSecondTry() {
    isHeld = IsDone = false;
    isSecondTry = true;
    m_jsondata->AddField("seq", ++QFNetwork::server_Sequence);
}

void QFNetResult::Retry() {
    isRetried = true;
    deed = Refusals::Instance().NextDeed();  // The player has asked for it.
    Renumber();
    EnqueueByFirstOrder();
    QFNetwork::ProcessingPacket = shared_from_this();
    SendPacket();
}

// The server may have seen the old number, so the request takes the next one that has not been sent. By the first one
// it can tell that it has done the work already, and repeats its reply.
void QFNetResult::Renumber() {
    if (!RequestJSONData().HasField("first_seq")) m_jsondata->AddField("first_seq", Seq());
    const auto& waiting = QFNetwork::PacketQueue;
    const int32_t seq = waiting.empty() ? ++QFNetwork::server_Sequence : waiting.front()->Seq();
    QFNetwork::sent_Sequence = seq - 1;
    m_jsondata->AddField("seq", seq);
}

void QFNetResult::EnqueueByFirstOrder() {
    for (const QFNetResultPtr& waiting : QFNetwork::PacketQueue) {
        QFNetwork::server_Sequence = waiting->Seq() + 1;
        waiting->m_jsondata->AddField("seq", QFNetwork::server_Sequence);
    }
    QFNetwork::PacketQueue.push_front(shared_from_this());
}

}  // namespace gh
