#include "standin/StandInGameServer.h"

#include <algorithm>
#include <cctype>
#include <random>
#include <utility>

#include "engine/base/Folders.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/Settings.h"
#include "engine/scene/Frame.h"
#include "engine/text/Format.h"
#include "net/BackwardCompatibility.h"
#include "net/PacketSecurity.h"
#include "net/QFSecManager.h"
#include "net/RequestRules.h"
#include "net/ServerReturnCodes.h"

namespace gh {
namespace {

using Code = ServerReturnCodes;

constexpr std::string_view kGatewayPath = "/quillfen/gateway.php";
constexpr size_t kSeenLimit = 4096;

std::string PacketKey() {
    if (QFSecManager::aes_key.empty()) QFSecManager::LoadKey();
    return QFSecManager::aes_key;
}

// The name comes from the network and becomes part of a path.
bool IsPlainName(std::string_view api) {
    return std::ranges::all_of(api, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

}  // namespace

StandInGameServer::StandInGameServer()
    : key_(PacketKey()),
      sampleFolder_(Folders::Get().content / "replies"),
      now_(std::make_shared<std::atomic<int64_t>>(Time::WallClock())),
      apiver_(JSONObject::Array({BackwardCompatibility::ramify_bit, BackwardCompatibility::restart_bit,
                                 BackwardCompatibility::normal_bit, 0})),
      http_([this](const HttpCall& call) { return Answer(call); }, HttpServer::Scheme::Https) {}

std::string StandInGameServer::Address() const {
    return http_.Address().append(kGatewayPath);
}

void StandInGameServer::PointClientHere() {
    Settings::Set("server", Address());
    Http::Trust(http_.CertificatePem());
    AddFrameHook(FramePhase::Begin, [now = now_] { *now = Time::WallClock(); });
}

HttpAnswer StandInGameServer::Serve(const HttpCall& call) {
    const auto lock = http_.Lock();
    return Answer(call);
}

std::string StandInGameServer::OpenSession() {
    const auto lock = http_.Lock();
    return NewSession();
}

void StandInGameServer::ExpireSession() {
    const auto lock = http_.Lock();
    sid_.clear();
}

void StandInGameServer::FailNext(std::string_view api, int32_t retcode) {
    const auto lock = http_.Lock();
    scripted_.emplace(api, Reply{.retcode = retcode});
}

void StandInGameServer::ReplyNext(std::string_view api, JSONObject retdata) {
    const auto lock = http_.Lock();
    scripted_.emplace(api, Reply{.retdata = std::move(retdata)});
}

void StandInGameServer::SetSample(std::string_view api, JSONObject retdata) {
    const auto lock = http_.Lock();
    samples_[std::string(api)] = std::move(retdata);
}

void StandInGameServer::BreakNext(Mishap mishap) {
    const auto lock = http_.Lock();
    mishaps_.push_back(mishap);
}

void StandInGameServer::SetDelay(float seconds) {
    const auto lock = http_.Lock();
    delay_ = seconds;
}

void StandInGameServer::SetVersionBits(JSONObject apiver) {
    const auto lock = http_.Lock();
    apiver_ = std::move(apiver);
}

std::vector<StandInGameServer::SeenRequest> StandInGameServer::Seen() const {
    const auto lock = http_.Lock();
    return {seen_.begin(), seen_.end()};
}

std::vector<StandInGameServer::SeenRequest> StandInGameServer::TakeSeen() {
    const auto lock = http_.Lock();
    auto seen = std::exchange(seen_, {});
    return {std::move_iterator(seen.begin()), std::move_iterator(seen.end())};
}

int StandInGameServer::SilencesKept() const {
    const auto lock = http_.Lock();
    return silences_;
}

// --- From here on, everything runs under the lock and may run on the server's threads.

HttpAnswer StandInGameServer::Answer(const HttpCall& call) {
    if (call.method != "POST" || call.Path() != kGatewayPath) return {.status = 404};

    const auto text = PacketSecurity::Decrypt(ToText(call.body), key_);
    const JSONObject reply = AnswerEnvelope(JSONObject::Parse(text.value_or("")));
    HttpAnswer answer{.body = ToBytes(PacketSecurity::Encrypt(reply.Print(), key_)), .delay = delay_};
    if (mishaps_.empty()) return answer;

    const Mishap mishap = mishaps_.front();
    mishaps_.pop_front();
    return Spoil(std::move(answer), mishap);
}

JSONObject StandInGameServer::AnswerEnvelope(JSONObject envelope) {
    const std::string api = envelope["api"].StrOr("");
    if (api.empty()) return JSONObject::Object({{"retcode", Code::NETWORK_FAIL}});

    Reply reply = Work(api, envelope);
    if (api == "QFReqLogin" && reply.retcode == Code::SUCCESS) {
        reply.retdata.SetField("sid", NewSession());
        reply.retdata.SetField("seq", lastSeq_);
    }
    if (seen_.size() == kSeenLimit) seen_.pop_front();
    seen_.push_back({api, std::move(envelope), reply.retcode});

    auto answer = JSONObject::Object(
        {{"api", api}, {"retcode", reply.retcode}, {"apiver", apiver_}, {"timestamp", now_->load()}});
    answer.AddField("retdata", std::move(reply.retdata));
    return answer;
}

StandInGameServer::Reply StandInGameServer::Work(const std::string& api, JSONRef envelope) {
    if (const int32_t refusal = CheckSession(api, envelope); refusal != Code::SUCCESS) return {refusal};
    if (auto scripted = TakeScripted(api)) return std::move(*scripted);
    return Compose(api, envelope["reqdata"]);
}

// Numbers may be skipped, since a request may get lost on its way, but none may come twice.
int32_t StandInGameServer::CheckSession(std::string_view api, JSONRef envelope) {
    if (!RequestRules::NeedsSession(api)) return Code::SUCCESS;
    if (sid_.empty()) return Code::SESSION_EXPIRE;
    const int32_t seq = envelope["seq"].Int32Or(0);
    if (envelope["sid"].StrOr("") != sid_ || seq <= lastSeq_) return Code::SESSION_MISSMATCH;
    lastSeq_ = seq;
    return Code::SUCCESS;
}

std::optional<StandInGameServer::Reply> StandInGameServer::TakeScripted(std::string_view api) {
    const auto [first, end] = scripted_.equal_range(api);
    if (first == end) return std::nullopt;
    return std::move(scripted_.extract(first).mapped());
}

// In the sample of a combined request, a member "@QFReqX" stands for the reply of that single request.
StandInGameServer::Reply StandInGameServer::Compose(const std::string& api, JSONRef reqdata) {
    Reply reply = SampleReply(api, reqdata);
    for (const std::string& key : reply.retdata.Keys()) {
        JSONObject& member = *reply.retdata.GetField(key);
        if (!member.Str().starts_with("@QFReq")) continue;
        Reply block = SampleReply(member.Str().substr(1), reqdata);
        if (block.retcode != Code::SUCCESS) return block;
        member = std::move(block.retdata);
    }
    return reply;
}

StandInGameServer::Reply StandInGameServer::SampleReply(const std::string& api, JSONRef reqdata) {
    auto sample = Sample(api);
    if (!sample) return {Code::NETWORK_FAIL};
    StandInExchange exchange{.reqdata = reqdata, .now = *now_, .state = state_, .retdata = std::move(*sample)};
    StandInReply::Apply(api, exchange);
    return {exchange.retcode, std::move(exchange.retdata)};
}

std::optional<JSONObject> StandInGameServer::Sample(const std::string& api) const {
    if (const auto given = samples_.find(api); given != samples_.end()) return given->second;
    if (!IsPlainName(api)) return std::nullopt;
    const auto text = Files::ReadText(sampleFolder_ / (api + ".json"));
    return text ? JSONObject::TryParse(*text) : std::nullopt;
}

std::string StandInGameServer::NewSession() {
    std::random_device chance;
    lastSeq_ = 0;
    return sid_ = Format("{0:X8}{1:X8}{2:X8}{3:X8}", chance(), chance(), chance(), chance());
}

HttpAnswer StandInGameServer::Spoil(HttpAnswer answer, Mishap mishap) {
    switch (mishap) {
        case Mishap::Drop: answer.fault = HttpAnswer::Fault::Drop; break;
        case Mishap::CutShort: answer.fault = HttpAnswer::Fault::CutShort; break;
        case Mishap::Silence:
            answer.fault = HttpAnswer::Fault::Silence;
            ++silences_;
            break;
        case Mishap::Overload: answer.status = 503; break;
        case Mishap::Empty: answer.body.clear(); break;
        case Mishap::Rubbish: answer.body = ToBytes("<html>Welcome to the hotel's network</html>"); break;
        case Mishap::Babble: answer.body = ToBytes(PacketSecurity::Encrypt("Out of memory in line 7", key_)); break;
    }
    return answer;
}

}  // namespace gh
