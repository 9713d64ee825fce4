#include "net/QFNetwork.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "app/startup/NetInitHelper.h"
#include "battle/loop/Battle.h"
#include "core/JSONObjectPool.h"
#include "core/UtilTime.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/input/Input.h"
#include "engine/io/Android.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "net/BackwardCompatibility.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "net/QFNetErrorCode.h"
#include "net/QFServerManager.h"
#include "net/Refusals.h"
#include "net/RequestRules.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

Ref<QFNetwork> instance;
uint32_t server_time = 0;  // Good until 2106.
int32_t systemtime_last_get_servertime = 0;
const QFNetResult* answered = nullptr;  // Its reply is being dealt with.
double waitsSince = 0;                  // Real seconds: since when the player's input waits for replies.
bool hasTouched = false;                // Meanwhile.

const TemplateComponent<QFNetwork> registered("QFNetwork");
const ResetAtRunEnd resetQFNetwork(instance, server_time, systemtime_last_get_servertime, answered, waitsSince,
                                   hasTouched, QFNetwork::PacketQueue, QFNetwork::ProcessingPacket,
                                   QFNetwork::FailedPacket, QFNetwork::server_sid, QFNetwork::session_expired_sid,
                                   QFNetwork::server_Sequence, QFNetwork::sent_Sequence);

int32_t WholeSharedSeconds() {
    return static_cast<int32_t>(std::floor(Time::SharedTime()));
}

void HideDelayIndicator() {
    if (GameUI::IsPlayingNetDelayIndicator()) GameUI::StopNetDelayIndicator();
}

// What the player has asked for may wait long behind other requests. Whoever touches the screen meanwhile sees that.
void ShowWaitToWhoTouches() {
    constexpr double kPatience = 1;
    const double now = Time::ExactRealtime();
    const bool isWaiting = GameUI::IsLockedInput() && QFNetwork::LockCount() > 0;
    if (!isWaiting) waitsSince = now;
    hasTouched = isWaiting && (hasTouched || Input::PrimaryWentDown());
    if (hasTouched && now - waitsSince >= kPatience && !GameUI::IsPlayingNetDelayIndicator())
        GameUI::PlayNetDelayIndicator();
}

// Whether the envelope was made for a session that is over: it has that session's numbering, or its id.
bool IsStale(JSONRef envelope) {
    const int64_t highestSeq = QFNetwork::sent_Sequence + std::ssize(QFNetwork::PacketQueue);
    if (envelope["user_id"].Int64() != 0 && envelope["seq"].Int64() > highestSeq) return true;
    if (!RequestRules::NeedsSession(envelope["api"].Str())) return false;
    const std::string& sid = envelope["sid"].Str();
    return sid != QFNetwork::server_sid || sid == QFNetwork::session_expired_sid;
}

// The news has been closed together with the screen below it, and nothing else leads out.
void TellThatSessionIsLost() {
    const bool isPlaying = Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
    if (!isPlaying || Game::Logout_Seq != Game::LOGOUT_SEQ_NULL || NetworkErrorAlertPopupState::IsOpening()) return;
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "msg_cannotConnect3", "txt_confirm",
                                                     [] { QFNetwork::BreakOffAndLogout(true, false); });
}

// A success that names another request says nothing of this one. A refusal does, whatever it names.
int32_t CodeOf(const QFNetResult& netResult, std::string_view api) {
    const JSONRef reply = netResult.ReceivedJSONData();
    if (!reply["api"] || !reply["retcode"]) return QFNetErrorCode::NETWORK_FAIL;

    const int32_t code = reply["retcode"].Int32();
    const std::string& named = reply["api"].Str();
    const bool isItsReply = named == api || (!named.empty() && named == netResult.strTimeOutReceive);
    return code == QFNetErrorCode::SUCCESS && !isItsReply ? QFNetErrorCode::NETWORK_FAIL : code;
}

void Fail(QFNetResult& netResult, std::string_view api, int32_t code) {
    const std::string& reason = netResult.ReceivedJSONData()["retdata"]["reason"].Str();  // The stand-in tells one.
    Log::Info(Format("{0} failed: {1}", api, reason.empty() ? Format("code {0}", code) : reason));
    netResult.isSucces = false;
    netResult.retCode = code;
    QFNetwork::HandlerFromServerError(api, code, {}, netResult);
}

// When the reader breaks off, the server has done what the client knows only in part. The player must hear of that, and
// only a new login brings the two together again: as for any reply that cannot be read.
void Succeed(QFNetResult& netResult, std::string_view api) {
    const JSONRef reply = netResult.ReceivedJSONData();
    netResult.isSucces = true;
    if (const auto timestamp = reply["timestamp"]; !timestamp.IsNull()) QFNetwork::Set_Server_time(timestamp.Int32());

    const std::string_view reader = netResult.strTimeOutReceive.empty() ? api : netResult.strTimeOutReceive;
    const bool isRead = Guarded(reader, [&] {
        const RequestKind& kind = RequestKind::Named(reader);
        kind.CheckReply(reply["retdata"]);
        kind.create()->ReceivePacket(reply["retdata"], netResult);
    });
    if (!isRead) return Fail(netResult, api, QFNetErrorCode::NETWORK_FAIL);
    // What is truly empty is so each time.
    if (reply["retdata"].Count() > 0 || netResult.isAskedAgain || !RequestRules::StaysOpen(RequestKind::Named(api)))
        Game::netInitHelper().AddComputeField(reader);
    else
        Refusals::Instance().Note(netResult);
}

}  // namespace

QFNetwork& QFNetwork::Instance() {
    if (!instance) instance = GameObject::FindComponentInScenes<QFNetwork>();
    return *instance;
}

// --- Asking

QFNetResultPtr QFNetwork::RequestPacket(std::string_view protocol) {
    const RequestKind& kind = RequestKind::Named(protocol);
    if (kind.needsArguments) throw ArgumentError(kind.name + " cannot be sent without arguments");
    auto reqdata = MakeReqData();
    kind.makeBlank(*reqdata);
    return UploadStringInBackground(MakePacket(kind.name, std::move(reqdata)), true, SERVER_TYPE::DEFAULT_SERVER);
}

QFNetResultPtr QFNetwork::RequestPacketByRetryPacket(std::string_view protocol, JSONObject retryData,
                                                     SERVER_TYPE server_id, bool isLocked) {
    auto envelope = MakePacket(RequestKind::Named(protocol).name, std::make_unique<JSONObject>(std::move(retryData)));
    return UploadStringInBackground(std::move(envelope), isLocked, server_id);
}

QFNetResultPtr QFNetwork::RequestPacketByTimeOutCheck(std::string_view protocol, std::string_view receivePacket,
                                                      const QFNetResult& netPacket) {
    const RequestKind& reader = RequestKind::Named(receivePacket);
    auto reqdata = std::make_unique<JSONObject>(netPacket.GetJsonDataObj());
    auto envelope = MakePacket(RequestKind::Named(protocol).name, std::move(reqdata));
    return UploadStringInBackgroundTimeOutCheck(reader.name, std::move(envelope));
}

JSONObject::Owned QFNetwork::MakeReqData() {
    return JSONObjectPool::obj();
}

JSONObject::Owned QFNetwork::MakePacket(std::string_view api, JSONObject::Owned reqdata) {
    if (reqdata->Count() == 0) reqdata->Add("");  // The server's form of "no data".
    const bool preLogin = RequestRules::IsPreLogin(api);
    const GS_SEVER_TYPE server = QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer());

    auto envelope = JSONObjectPool::obj();
    envelope->AddField("api", api);
    envelope->AddField("apiver", Game::backwardCompatibility().ClientBitsJson());
    envelope->AddField("sid", server_sid);
    envelope->AddField("seq", ++server_Sequence);
    envelope->AddField("timestamp", server_time);
    envelope->AddField("user_id", preLogin ? 0 : UserStat::MyStat().Userid);
    envelope->AddField("server_id", preLogin ? GS_SEVER_TYPE::_NONE : server);
    envelope->AddField("reqdata", std::move(reqdata));
    return envelope;
}

QFNetResultPtr QFNetwork::UploadStringInBackground(JSONObject::Owned json, bool bLock, SERVER_TYPE server_id) {
    auto request = std::make_shared<QFNetResult>(std::move(json));
    request->IsLock = bLock;
    if (static_cast<int32_t>(server_id) > 0) request->server_id = server_id;
    if (answered)
        request->deed = answered->deed;
    else if (bLock || Input::PrimaryWentUp())
        request->deed = Refusals::Instance().NextDeed();
    if (bLock) Game::Suspend();
    PacketQueue.push_back(request);
    return request;
}

QFNetResultPtr QFNetwork::UploadStringInBackgroundTimeOut(JSONObject::Owned json) {
    auto request = UploadStringInBackground(std::move(json), true, SERVER_TYPE::DEFAULT_SERVER);
    request->isTimeOutRequest = true;
    return request;
}

QFNetResultPtr QFNetwork::UploadStringInBackgroundTimeOutCheck(std::string_view receivePacket, JSONObject::Owned json) {
    auto request = UploadStringInBackground(std::move(json), true, SERVER_TYPE::DEFAULT_SERVER);
    request->strTimeOutReceive = receivePacket;
    return request;
}

// --- The queue

int QFNetwork::LockCount() {
    return static_cast<int>(std::ranges::count(PacketQueue, true, &QFNetResult::IsLock));
}

bool QFNetwork::IsExistPacketQueue(std::string_view packet_api) {
    return std::ranges::count(PacketQueue, packet_api, &QFNetResult::Api) > 0;
}

bool QFNetwork::IsExistNetErrorAlertPopup() {
    return Game::IsStackedSubGameState(NetworkErrorAlertPopupState::kId);
}

NETWORK_STATE QFNetwork::NetworkState() {
    return static_cast<NETWORK_STATE>(Android::Activity().Call<int32_t>("checkNetworkState"));
}

void QFNetwork::Update() {
    ShowWaitToWhoTouches();
    if (IsExistNetErrorAlertPopup()) return HideDelayIndicator();
    if (FailedPacket) return AskWhetherToRetry();
    if (PacketQueue.empty()) return HideDelayIndicator();
    if (!ProcessingPacket) return StartNextRequest();

    const QFNetResultPtr request = ProcessingPacket;  // Whatever happens next may let go of it.
    if (request->IsDone)
        FinishRequest(*request);
    else
        request->UpdateTimer();
}

void QFNetwork::StartNextRequest() {
    const QFNetResultPtr request = PacketQueue.front();
    if (IsStale(request->RequestJSONData())) {
        PacketQueue.pop_front();
        if (request->IsLock) UnlockUnlessHeld();
        if (IsSessionLost()) TellThatSessionIsLost();
        return;
    }
    ProcessingPacket = request;
    if (!request->IsLock && !hasTouched) HideDelayIndicator();
    if (const auto refusal = Refusals::Instance().AnswerTo(*request))
        request->RefuseUnsent(*refusal);
    else
        request->SendPacket();
}

// Whatever the reader, the policy or the callback does, the request leaves the queue. The input is free only now, or a
// touch could still close the screen that the callback needs.
void QFNetwork::FinishRequest(QFNetResult& request) {
    if (request.IsLock && LockCount() == 1) Game::Resume();
    answered = &request;
    bool sound = Guarded(request.Api(), [&] { DealWith__ReceivePacket(request); });
    if (!sound) {
        request.isSucces = false;
        if (request.retCode == QFNetErrorCode::SUCCESS) request.retCode = QFNetErrorCode::NETWORK_FAIL;
    }
    if (!ProcessingPacket) return;  // The reply has ended the session.

    if (!request.isHeld) sound &= TellCaller(request);
    if (RemoveFirstPacketInQueue(request)) ++sent_Sequence;
    ProcessingPacket = nullptr;
    answered = nullptr;
    if (!sound) UnlockUnlessHeld();  // The code that broke may have been about to.
}

bool QFNetwork::TellCaller(QFNetResult& request) {
    const auto callback = std::exchange(request.delSuccessCallback, nullptr);
    bool sound = !callback || Guarded(request.Api(), [&] { callback(request); });
    if (request.isSucces && request.onAnswer) sound &= Guarded(request.Api(), request.onAnswer);
    request.IsPacketProcessFinished = true;
    request.Release();
    return sound;
}

void QFNetwork::SendAgain(const QFNetResultPtr& held) {
    held->PrepareSecondTry();
    if (held->IsLock) Game::Suspend();
    PacketQueue.push_back(held);
}

void QFNetwork::EndHeld(QFNetResult& held) {
    held.isHeld = false;
    TellCaller(held);
}

void QFNetwork::DealWith__ReceivePacket(QFNetResult& netResult) {
    const JSONRef reply = netResult.ReceivedJSONData();
    const std::string& api = netResult.Api();
    netResult.isSucces = false;
    if (!netResult.m_resultjsondata) return HandlerFromServerError(api, netResult.retCode, {}, netResult);
    netResult.retCode = CodeOf(netResult, api);

    if (RequestRules::NeedsSameVersion(api)) {
        const JSONRef apiver = reply["apiver"];
        if (apiver.Count() == 0) return Fail(netResult, api, QFNetErrorCode::NETWORK_FAIL);
        Game::backwardCompatibility().SetServerBits(apiver);
        if (!Game::backwardCompatibility().CheckCompatibility()) return;
    }
    if (netResult.retCode == QFNetErrorCode::SUCCESS)
        Succeed(netResult, api);
    else
        Fail(netResult, api, netResult.retCode);
}

bool QFNetwork::RemoveFirstPacketInQueue(const QFNetResult& request) {
    return std::erase_if(PacketQueue, [&](const QFNetResultPtr& queued) { return queued.get() == &request; }) > 0;
}

void QFNetwork::UnlockUnlessHeld() {
    if (LockCount() == 0) Game::Resume();
}

void QFNetwork::ClearQueue() {
    ForgetRequests();
    Game::Resume();
}

void QFNetwork::OnDestroy() {
    ForgetRequests();
}

void QFNetwork::ForgetRequests() {
    if (ProcessingPacket) {
        ProcessingPacket->StopDownload();
        ProcessingPacket->RELEASE_WWW();
    }
    PacketQueue.clear();
    ProcessingPacket = nullptr;
    answered = nullptr;
    FailedPacket = nullptr;
}

// --- After a failed exchange

void QFNetwork::AskWhetherToRetry() {
    if (NetworkErrorAlertPopupState::IsOpening()) return;
    const auto retry = [] {
        if (const QFNetResultPtr failed = std::exchange(FailedPacket, nullptr)) failed->Retry();
    };
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "msg_cannotConnect1", "txt_yes", retry, "txt_no",
                                                     GiveUpFailedPacket);
}

void QFNetwork::GiveUpFailedPacket() {
    // The start goes on without the country: the routine that waits for it takes the default.
    if (FailedPacket && FailedPacket->Api() == "QFReqCheckCountry") {
        const QFNetResultPtr check = std::exchange(FailedPacket, nullptr);
        check->isSucces = false;
        check->retCode = QFNetErrorCode::NETWORK_FAIL;
        check->IsPacketProcessFinished = true;
        return;
    }
    NetworkErrorAlertPopupState::OpenPopupWithTextID("txt_error", "msg_cannotConnect3", "txt_confirm", [] {
        FailedPacket = nullptr;
        BreakOffAndLogout(false, false);
    });
}

void QFNetwork::BreakOffAndLogout(bool autoLogin, bool platformLogout) {
    if (Game::GameState == Game::BATTLE_STATE) {
        if (Battle* battle = Battle::Instance()) battle->SetState(Battle::BATTLE_STATE::FINISH);
    } else if (Game::GameState == Game::GAMEINIT_STATE) {
        Game::Instance()->StopAllRoutines();
    }
    Game::LogoutSeq(autoLogin, platformLogout);
}

// --- The session

void QFNetwork::BeginSession(std::string sid, int32_t seq) {
    constexpr int32_t kHighestFirstSeq = 2'000'000'000;
    if (sid.empty() || seq > kHighestFirstSeq) throw FormatError("The login has opened no session that can be used");

    server_sid = std::move(sid);
    session_expired_sid.clear();
    server_Sequence = seq;
    // The numbers that the server skips count as finished, or every request would look like one of an older session.
    sent_Sequence = std::max(seq, 1) - 1;
}

bool QFNetwork::IsSessionLost() {
    return !server_sid.empty() && server_sid == session_expired_sid;
}

// --- The server's clock

void QFNetwork::Set_Server_time(int32_t time) {
    server_time = time;
    systemtime_last_get_servertime = WholeSharedSeconds();
}

int64_t QFNetwork::UtcCurrentServerTime() {
    return static_cast<uint32_t>(int64_t{server_time} + WholeSharedSeconds() - systemtime_last_get_servertime);
}

int64_t QFNetwork::EstimatedCurrentServerTime() {
    return UtcCurrentServerTime() + Util::TimeStampByTimeZone();
}

int64_t QFNetwork::LocalServerTimeWithTimeZone() {
    return UtcCurrentServerTime() + Util::LocalTimeStampByTimeZone();
}

DateTime QFNetwork::UtcCurrentServerDateTime() {
    return DateTime::FromStamp(UtcCurrentServerTime());
}

DateTime QFNetwork::EstimatedCurrentServerDateTime() {
    return DateTime::FromStamp(EstimatedCurrentServerTime());
}

DateTime QFNetwork::LocalServerDateTimeWithTimeZone() {
    return DateTime::FromStamp(LocalServerTimeWithTimeZone());
}

// --- Web pages

std::string QFNetwork::AppStoreReviewURL() {
    return Settings::Get("review-page", "https://store.glimmerhold.example/review");
}

std::string QFNetwork::ShopPolicyURL() {
    return Settings::Get("shop-policy-page", "https://pages.glimmerhold.example/shop-policy.html");
}

std::string QFNetwork::SummonRateURL(std::string_view language) {
    return Format("{0}/gh_{1}.html", Settings::Get("summon-rate-pages", "https://pages.glimmerhold.example/rates"),
                  language);
}

}  // namespace gh
