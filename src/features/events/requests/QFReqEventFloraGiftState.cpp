/*
 * Builds the state of Flora's event from a reply and replaces the player's record only when every
 * part has been read. A claim goes the same way and then shares the legend event's notice about
 * the mail.
 */
#include "features/events/requests/QFReqEventFloraGiftState.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "features/events/FloraEventData.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqEventFloraGiftState::ReqEventFloraGiftState(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    FloraEventData event{.round = EventRound::Read(json, Game::RSC().monthly_event_reward->tDic.Count())};
    // Points above the limit are cut off before the record is stored.
    event.round.point = std::min(event.round.point, FloraEventData::FloraPointLimit());
    const JSONRef claims = json["date_reward_list"];
    // The claims are keyed by the bare number of the prize, "1" for the first entry.
    for (int32_t prize = 1; int64_t& claim : event.round.date_reward_array)
        claim = std::max<int64_t>(CommonPacket::TimeStamp(claims[std::to_string(prize++)]), 0);
    // One count is appended for each row of the monthly list, mission_count1 first. A negative
    // count becomes 0.
    for (int32_t wish = 1; wish <= Game::RSC().monthly_event_list->tDic.Count(); ++wish)
        event.challenge_count_array.push_back(std::max(json[Format("mission_count{0}", wish)].Int32(), 0));
    FloraEventData::Mine() = std::move(event);
}

void QFReqEventFloraGiftAction::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    QFReqEventFloraGiftState::ReqEventFloraGiftState(json, netResult);
    QFReqEventBeLegendAction::TellPrizeInMail();
}

}  // namespace gh
