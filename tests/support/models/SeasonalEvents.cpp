/*
 * Tells the player's part in the legend event and the flora event, whose rounds share one form:
 * points, end and claims.
 */
#include "features/events/FloraEventData.h"
#include "features/events/UserEventStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject Tell(const EventRound& round) {
    return JSONObject::Object(
        {{"points", round.point}, {"ends", round.date_next_init}, {"claims", round.date_reward_array}});
}

const ClientModel legendEvent("legend event", [] { return Tell(UserEventStat::MyEventStat().legend); });

// The round is nested here, as the flora event has its wishes to tell besides.
const ClientModel floraEvent("flora event", [] {
    const FloraEventData& event = FloraEventData::Mine();
    return JSONObject::Object({{"round", Tell(event.round)}, {"wishes", event.challenge_count_array}});
});

}  // namespace
}  // namespace gh
