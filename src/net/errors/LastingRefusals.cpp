/*
 * Remembers refusals by request name and code, with two times for each. Until pauseEnds the same
 * refusal counts as coming again; until restsUntil, AnswerTo gives back the remembered code so
 * that the server need not be asked. Note moves these times on with each refusal, NoteTold records
 * that the player has heard, and EndPauses clears the times. Logging out empties it all.
 */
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

// Pauses double without end, but a rest stops growing here. With kPause as P, pauses of P, 2P, 4P
// and 8P give rests of P, 2P, 3P and 3P.
constexpr double kLongestRest = 3 * AskAgain::kPause;

// Assigning an empty object also sets the deed counter back to zero, in step with the records that
// hold deeds.
const AtLogout registered([] { LastingRefusals::Instance() = {}; });

}  // namespace

LastingRefusals& LastingRefusals::Instance() {
    return PerRun<LastingRefusals>();
}

void LastingRefusals::Note(ServerError& error) {
    const double now = Time::ExactRealtime();
    // A first refusal creates an empty record. Its pauseEnds is 0, so the refusal does not count
    // as coming again.
    Refusal& refusal = refusals_[{error.api, error.code}];
    // A newer deed starts the record afresh: no pause, no rest, and not yet told. A request with
    // deed 0 never does this.
    if (error.deed > refusal.deed) refusal = {.deed = error.deed};
    refusal.reqdata = error.reqdata;
    error.comesAgain = now < refusal.pauseEnds;
    error.isTold = refusal.isTold || (error.comesAgain && error.deed == 0);
    if (!error.comesAgain) {
        // The doubled pause is 0 the first time, so max makes it kPause; after that it is 2, 4 and
        // 8 times as long.
        refusal.pause = std::max<double>(refusal.pause * 2, AskAgain::kPause);
        refusal.pauseEnds = now + refusal.pause;
    } else if (now >= refusal.restsUntil) {
        // Refused again within the pause, so asking stops for a while. A rest that is still
        // running is not prolonged.
        refusal.restsUntil = now + std::min(refusal.pause, kLongestRest);
    }
}

void LastingRefusals::NoteTold(ServerError& error) {
    error.isTold = true;
    // Uses find, not the index operator, so that telling an error never noted leaves no record
    // behind.
    const auto known = refusals_.find({error.api, error.code});
    if (known != refusals_.end()) known->second.isTold = true;  // The end of a session is told each time.
}

void LastingRefusals::EndPauses() {
    // The length in pause is kept, so the next refusal still doubles it.
    for (auto& [request, refusal] : refusals_) refusal.restsUntil = refusal.pauseEnds = 0;
}

// An empty result means that the server is to be asked.
std::optional<int32_t> LastingRefusals::AnswerTo(const QFNetResult& request) const {
    const bool isPlaying = Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
    if (!isPlaying) return std::nullopt;  // The start tries what it needs three times.
    const std::string& api = request.RequestJSONData()["api"].Str();
    // The keys are sorted by name and then code, so the records of one request lie side by side,
    // and the walk from code 0 stops at the next name.
    for (auto known = refusals_.lower_bound({api, 0}); known != refusals_.end() && known->first.first == api; ++known) {
        const Refusal& refusal = known->second;
        // A newer deed or different request data is a new question, and goes to the server even
        // during a rest.
        if (Time::ExactRealtime() < refusal.restsUntil && request.deed <= refusal.deed &&
            request.GetJsonDataObj() == refusal.reqdata)
            return known->first.second;
    }
    return std::nullopt;
}

}  // namespace gh
