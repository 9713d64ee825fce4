#include "standin/StandInGameServer.h"

#include <algorithm>
#include <cctype>
#include <functional>
#include <random>
#include <utility>

#include "data/schema/GhRSC.h"
#include "engine/base/Folders.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "net/BackwardCompatibility.h"
#include "net/OnlyAsks.h"
#include "net/PacketSecurity.h"
#include "net/QFSecManager.h"
#include "net/RequestRules.h"
#include "net/ServerReturnCodes.h"
#include "standin/SampleData.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInReply.h"

namespace gh {
namespace {

using Code = ServerReturnCodes;

constexpr std::string_view kServerQuery = "?server=";
constexpr size_t kSeenLimit = 4096;

std::string PacketKey() {
    if (QFSecManager::aes_key.empty()) QFSecManager::LoadKey();
    return QFSecManager::aes_key;
}

std::string ServerNamedBy(const HttpCall& call) {
    const size_t query = call.address.find(kServerQuery);
    return query == std::string::npos ? "" : call.address.substr(query + kServerQuery.size());
}

// A sample's hero becomes the one whom the request names, or else the player's hero of that id. Others' heroes stay.
void PutOwnHero(const StandIn::Player& player, JSONObject& block, int64_t askedId) {
    if (!block.HasField("unit_id") || !block.HasField("level_now")) return;
    const StandIn::OwnedHero* hero = player.heroes.Find(askedId);
    if (!hero) hero = player.heroes.Find(block["unit_id"].Int64());
    if (hero) block = StandIn::Block(player, *hero);
}

void PutOwnHeroes(StandInExchange& exchange) {
    const int64_t askedId = exchange.reqdata["unit_id"].Int64();
    for (const std::string& key : exchange.retdata.Keys()) {
        JSONObject& member = *exchange.retdata.GetField(key);
        PutOwnHero(exchange.player, member, askedId);
        for (int i = 0; member.IsArray() && i < member.Count(); ++i)
            PutOwnHero(exchange.player, *member.GetElement(i), 0);
    }
}

// The number under which the request came for the first time.
int32_t FirstSeqOf(JSONRef envelope) {
    return envelope["first_seq"].Int32Or(envelope["seq"].Int32());
}

// The name comes from the network and becomes part of a path.
bool IsPlainName(std::string_view api) {
    return std::ranges::all_of(api, [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; });
}

}  // namespace

StandInGameServer::StandInGameServer()
    : key_(PacketKey()),
      sampleFolder_(Folders::Get().content / "replies"),
      tables_(SampleData::Get().Tables()),
      accounts_(std::make_unique<StandInAccounts>(*tables_)),
      people_(std::make_unique<StandIn::People>(*tables_)),
      apiver_(JSONObject::Array({BackwardCompatibility::ramify_bit, BackwardCompatibility::restart_bit,
                                 BackwardCompatibility::normal_bit, 0})) {}

StandInGameServer::~StandInGameServer() = default;

void StandInGameServer::PointClientHere() {
    Settings::Set("server", Address());
    line_.emplace(Address(), std::bind_front(&StandInGameServer::Serve, this));
}

void StandInGameServer::TellServersApart() {
    for (const std::string_view server : {"global", "globalz", "korea", "japan", "china", "asia"}) {
        const std::string setting = Format("server-{0}", server);
        if (!Settings::Find(setting)) Settings::Set(setting, Address().append(kServerQuery).append(server));
    }
}

std::string StandInGameServer::OpenSession() {
    accounts_->LogIn("", 0, Time::WallClock());
    return NewSession();
}

void StandInGameServer::ExpireSession() {
    sid_.clear();
}

void StandInGameServer::FailNext(std::string_view api, int32_t retcode) {
    scripted_.emplace(api, Reply{.retcode = retcode});
}

void StandInGameServer::GoOnRefusing(std::string_view api, int32_t retcode) {
    scripted_.emplace(api, Reply{.retcode = retcode, .isLasting = true});
}

void StandInGameServer::ReplyNext(std::string_view api, JSONObject retdata) {
    scripted_.emplace(api, Reply{.retdata = std::move(retdata)});
}

void StandInGameServer::SetSample(std::string_view api, JSONObject retdata) {
    samples_[std::string(api)] = std::move(retdata);
}

void StandInGameServer::BreakNext(Mishap mishap) {
    mishaps_.push_back(mishap);
}

void StandInGameServer::SetDelay(float seconds) {
    delay_ = seconds;
}

void StandInGameServer::WorkAsUsual() {
    scripted_.clear();
    mishaps_.clear();
    delay_ = 0;
}

void StandInGameServer::SetVersionBits(JSONObject apiver) {
    apiver_ = std::move(apiver);
}

void StandInGameServer::SpeakPlainly(uint32_t seed) {
    plainSpeech_.emplace(seed);
}

void StandInGameServer::WithPlayer(const std::function<void(StandIn::Player&)>& change) {
    if (!accounts_->Current()) throw InvalidOperationError("Nobody has logged in to the stand-in server");
    Transact(/*isLoggedIn=*/true, change);
}

void StandInGameServer::WithAccounts(const std::function<void(StandInAccounts&)>& change) {
    change(*accounts_);
}

std::vector<StandInGameServer::SeenRequest> StandInGameServer::Seen() const {
    return {seen_.begin(), seen_.end()};
}

std::vector<StandInGameServer::SeenRequest> StandInGameServer::TakeSeen() {
    auto seen = std::exchange(seen_, {});
    return {std::move_iterator(seen.begin()), std::move_iterator(seen.end())};
}

HttpAnswer StandInGameServer::Serve(const HttpCall& call) {
    const auto text = PacketSecurity::Decrypt(ToText(call.body), key_);
    const std::string reply = AnswerEnvelope(JSONObject::Parse(text.value_or("")), ServerNamedBy(call));
    HttpAnswer answer{.body = ToBytes(PacketSecurity::Encrypt(reply, key_)), .delay = delay_};
    if (mishaps_.empty()) return answer;

    const Mishap mishap = mishaps_.front();
    mishaps_.pop_front();
    return Spoil(std::move(answer), mishap);
}

std::string StandInGameServer::AnswerEnvelope(JSONObject envelope, std::string_view server) {
    const std::string api = envelope["api"].Str();
    if (api.empty()) return JSONObject::Object({{"retcode", Code::NETWORK_FAIL}}).Print();

    Reply reply = Work(api, envelope, server);
    if (api == "QFReqLogin" && reply.retcode == Code::SUCCESS) {
        reply.retdata.SetField("sid", NewSession());
        reply.retdata.SetField("seq", lastSeq_);
    }
    const int32_t firstSeq = FirstSeqOf(envelope);
    if (seen_.size() == kSeenLimit) seen_.pop_front();
    seen_.push_back({api, std::move(envelope), reply.retcode});

    auto answer =
        JSONObject::Object({{"api", api}, {"retcode", reply.retcode}, {"apiver", apiver_}, {"timestamp", Now()}});
    answer.AddField("retdata", std::move(reply.retdata));
    std::string text = answer.Print();
    if (reply.retcode == Code::SUCCESS) lastDone_ = {api, firstSeq, std::move(*answer.GetField("retdata"))};
    return text;
}

StandInGameServer::Reply StandInGameServer::Work(const std::string& api, JSONRef envelope, std::string_view server) {
    if (const int32_t refusal = CheckSession(api, envelope); refusal != Code::SUCCESS) return {refusal};
    if (auto scripted = TakeScripted(api)) return std::move(*scripted);
    // The client asks again because the reply was lost. It gets that reply, and nothing is done or paid twice.
    if (envelope["first_seq"] && lastDone_.firstSeq == FirstSeqOf(envelope) && lastDone_.api == api)
        return {.retdata = std::move(lastDone_.retdata)};
    const auto refused = [](int32_t code, const std::exception& why) {
        return Reply{code, JSONObject::Object({{"reason", why.what()}})};
    };
    try {
        const bool isLogin = api == "QFReqLogin";
        if (isLogin) accounts_->LogIn(server, envelope["reqdata"]["platform_uid"].Int64(), Time::WallClock());
        Reply reply;
        Transact(isLogin || RequestRules::NeedsSession(api),
                 [&](StandIn::Player& player) { reply.retdata = Compose(api, envelope, player); });
        if (plainSpeech_) plainSpeech_->Shorten(api, reply.retdata);
        return reply;
    } catch (const StandIn::Refusal& refusal) {
        return refused(refusal.code, refusal);
    } catch (const FileError& error) {
        return refused(StandIn::kCannotSave, error);
    } catch (const std::exception& error) {
        return refused(StandIn::kBadRequest, error);
    }
}

// Numbers may be skipped, since a request may get lost on its way, but none may come twice.
int32_t StandInGameServer::CheckSession(std::string_view api, JSONRef envelope) {
    if (!RequestRules::NeedsSession(api)) return Code::SUCCESS;
    if (sid_.empty()) return Code::SESSION_EXPIRE;
    const int32_t seq = envelope["seq"].Int32();
    if (envelope["sid"].Str() != sid_ || seq <= lastSeq_) return Code::SESSION_MISSMATCH;
    lastSeq_ = seq;
    return Code::SUCCESS;
}

std::optional<StandInGameServer::Reply> StandInGameServer::TakeScripted(std::string_view api) {
    const auto [first, end] = scripted_.equal_range(api);
    if (first == end) return std::nullopt;
    if (first->second.isLasting) return first->second;
    return std::move(scripted_.extract(first).mapped());
}

void StandInGameServer::Transact(bool isLoggedIn, const std::function<void(StandIn::Player&)>& change) {
    const int64_t now = Now();
    const StandIn::PlayerRecord* record = isLoggedIn ? accounts_->Current() : nullptr;
    StandIn::Player player(record ? *record : StandIn::PlayerRecord(), *tables_, now);
    change(player);
    if (record) accounts_->Store(std::move(player).Finish());
}

int64_t StandInGameServer::Now() {
    return accounts_->TimeAt(Time::WallClock());
}

// In the sample of a combined request, a member "@QFReqX" stands for the reply of that single request.
JSONObject StandInGameServer::Compose(const std::string& api, JSONRef envelope, StandIn::Player& player) {
    JSONObject reply = SingleReply(api, envelope, player);
    for (const std::string& key : reply.Keys()) {
        JSONObject& member = *reply.GetField(key);
        if (member.Str().starts_with("@QFReq") && key.starts_with("req_"))
            member = SingleReply(member.Str().substr(1), envelope, player);
    }
    return reply;
}

JSONObject StandInGameServer::SingleReply(const std::string& api, JSONRef envelope, StandIn::Player& player) {
    auto sample = Sample(api);
    StandIn::Require(sample || StandInReply::Exists(api), Code::NETWORK_FAIL);
    StandInExchange exchange{.reqdata = envelope["reqdata"],
                             .server = static_cast<GS_SEVER_TYPE>(envelope["server_id"].Int32()),
                             .player = player,
                             .tables = *tables_,
                             .accounts = *accounts_,
                             .people = *people_,
                             .state = state_,
                             .retdata = sample.value_or(JSONObject::Object())};
    PutOwnHeroes(exchange);
    StandInReply::Apply(api, exchange);
    if (exchange.retdata.HasField("user_goods_state")) exchange.AnswerGoods();
    return std::move(exchange.retdata);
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
    lastDone_ = {};
    if (plainSpeech_) plainSpeech_->BeginSession();
    return sid_ = Format("{0:X8}{1:X8}{2:X8}{3:X8}", chance(), chance(), chance(), chance());
}

HttpAnswer StandInGameServer::Spoil(HttpAnswer answer, Mishap mishap) {
    switch (mishap) {
        case Mishap::Drop: answer.fault = HttpAnswer::Fault::Drop; break;
        case Mishap::CutShort: answer.fault = HttpAnswer::Fault::CutShort; break;
        case Mishap::Silence: answer.fault = HttpAnswer::Fault::Silence; break;
        case Mishap::Overload: answer.status = 503; break;
        case Mishap::Empty: answer.body.clear(); break;
        case Mishap::Rubbish: answer.body = ToBytes("<html>Welcome to the hotel's network</html>"); break;
        case Mishap::Babble: answer.body = ToBytes(PacketSecurity::Encrypt("Out of memory in line 7", key_)); break;
    }
    return answer;
}

}  // namespace gh
