#include "net/errors/LastingRefusals.h"

#include <algorithm>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "net/AskAgain.h"
#include "net/QFNetResult.h"

namespace gh {
namespace {

const AtLogout registered([] { LastingRefusals::Instance() = {}; });

}  // namespace

LastingRefusals& LastingRefusals::Instance() {
    return PerRun<LastingRefusals>();
}

void LastingRefusals::Note(ServerError& error) {
    const double now = Time::ExactRealtime();
    const auto [known, isNew] = refusals_.try_emplace({error.api, error.code});
    Refusal& refusal = known->second;
    const bool isAsked = isNew || error.isRetried || error.touch > refusal.touch;
    if (isAsked) refusal = {.touch = error.touch};
    refusal.reqdata = error.reqdata;
    error.comesAgain = !isAsked && now < std::max(refusal.restsUntil, refusal.answeredAt + AskAgain::kPause);
    error.isTold = refusal.isTold || (error.comesAgain && error.touch == 0);
    if (!error.comesAgain) {
        refusal.answeredAt = now;
    } else if (now >= refusal.restsUntil) {
        refusal.pause = std::max<double>(refusal.pause * 2, AskAgain::kPause);
        refusal.restsUntil = now + refusal.pause;
    }
}

void LastingRefusals::NoteTold(const ServerError& error) {
    refusals_[{error.api, error.code}].isTold = true;
}

std::optional<int32_t> LastingRefusals::AnswerTo(const QFNetResult& request) const {
    const std::string& api = request.RequestJSONData()["api"].Str();
    for (auto known = refusals_.lower_bound({api, 0}); known != refusals_.end() && known->first.first == api; ++known) {
        const Refusal& refusal = known->second;
        if (Time::ExactRealtime() < refusal.restsUntil && request.touch <= refusal.touch &&
            request.GetJsonDataObj() == refusal.reqdata)
            return known->first.second;
    }
    return std::nullopt;
}

}  // namespace gh
