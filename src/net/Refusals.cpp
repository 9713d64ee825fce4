#include "net/Refusals.h"

#include <algorithm>
#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/base/Error.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetwork.h"
#include "net/RequestRules.h"

namespace gh {
namespace {

constexpr double kFirstPause = 2, kGrowth = 10, kLongestPause = 600;

const AtLogout registered([] { Refusals::Instance() = {}; });

// What must be known before it is sent: whoever buys without that pays twice, and whoever saves without it loses what
// he has chosen.
std::string QuestionBefore(std::string_view api) {
    if (api == "QFReqPushSetting") return "QFReqPushSettingInfo";
    constexpr std::string_view kBuy = "Buy";
    return api.ends_with(kBuy) ? std::string(api.substr(0, api.size() - kBuy.size())) + "State" : "";
}

}  // namespace

Refusals& Refusals::Instance() {
    return PerRun<Refusals>();
}

bool Refusals::Note(QFNetResult& request) {
    const std::string& api = request.RequestJSONData()["api"].Str();
    Refusal& refusal = refusals_[api];
    const bool comesAgain =
        request.deed <= refusal.deed && request.retCode == refusal.code && Rests(api) && !RequestRules::IsOfBattle(api);
    refusal.isVain = comesAgain;
    if (!comesAgain) {
        if (request.deed > refusal.deed) refusal = {.deed = request.deed, .onAnswer = std::move(refusal.onAnswer)};
        refusal.code = request.retCode;
        refusal.reqdata = request.GetJsonDataObj();
        refusal.server = request.server_id;
        refusal.pause = std::clamp(refusal.pause * kGrowth, kFirstPause, kLongestPause);
        refusal.pauseEnds = Time::ExactRealtime() + refusal.pause;
        refusal.isOpen = RequestRules::StaysOpen(RequestKind::Named(api));
    }
    if (refusal.isOpen && request.onAnswer) refusal.onAnswer.push_back(std::move(request.onAnswer));
    return !comesAgain;
}

bool Refusals::IsTold(std::string_view api) const {
    const auto known = refusals_.find(api);
    return known != refusals_.end() && known->second.isTold;
}

void Refusals::NoteTold(std::string_view api) {
    refusals_[std::string(api)].isTold = true;
}

void Refusals::End(std::string_view api) {
    const auto known = refusals_.find(api);
    if (known == refusals_.end()) return;
    known->second.isOpen = false;
    known->second.pause = known->second.pauseEnds = 0;
    for (const auto& act : std::exchange(known->second.onAnswer, {})) Guarded(api, act);
}

void Refusals::EndPauses() {
    for (auto& [api, refusal] : refusals_) refusal.pause = refusal.pauseEnds = 0;
}

bool Refusals::Rests(std::string_view api) const {
    const auto known = refusals_.find(api);
    return known != refusals_.end() && Time::ExactRealtime() < known->second.pauseEnds;
}

std::optional<int32_t> Refusals::AnswerTo(const QFNetResult& request) const {
    const std::string& api = request.RequestJSONData()["api"].Str();
    const auto before = refusals_.find(QuestionBefore(api));
    if (before != refusals_.end() && before->second.isOpen && before->second.code != QFNetErrorCode::SUCCESS)
        return before->second.code;
    // No battle goes on without these.
    if (request.isSecondTry || RequestRules::IsOfBattle(api) || !Rests(api)) return std::nullopt;
    const Refusal& refusal = refusals_.find(api)->second;
    const bool isVain = refusal.isVain && request.deed <= refusal.deed && request.GetJsonDataObj() == refusal.reqdata;
    return isVain ? std::optional(refusal.code) : std::nullopt;
}

QFNetResultPtr Refusals::AskNext() {
    const bool isInVillage = Game::GameState == Game::PLAY_STATE && Game::CountSubGameStateStack() == 0;
    for (const auto& [api, refusal] : refusals_) {
        if (!refusal.isOpen || Rests(api) || (RequestRules::IsInHands(api) && !isInVillage)) continue;
        auto data = JSONObject::Object();  // Without arguments, which may ask for something to be bought.
        RequestKind::Named(api).makeBlank(data);
        auto request = QFNetwork::RequestPacketByRetryPacket(api, std::move(data), refusal.server, /*isLocked=*/false);
        request->deed = 0;
        request->isAskedAgain = true;
        return request;
    }
    return nullptr;
}

}  // namespace gh
