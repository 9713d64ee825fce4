#include "features/events/EventRound.h"

#include <algorithm>
#include <limits>

#include "engine/text/DateTime.h"
#include "features/events/UserEventStat.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "ui/LocalizedText.h"

namespace gh {

EventRound EventRound::Read(JSONRef block, int32_t prizes) {
    const auto time = [block](const char* key) { return std::max<int64_t>(CommonPacket::TimeStamp(block[key]), 0); };
    return {.date_start = time("date_start"),
            .date_next_init = time("date_next_init"),
            .date_reward_array = std::vector<int64_t>(prizes),
            .point = std::max(block["point"].Int32(), 0),
            .isInitEvent = block["initiated"].Int32() == 1,
            .canReward = block["can_reward"].Int32() == 1};
}

bool EventRound::IsReceivedAllReward() const {
    return std::ranges::count(date_reward_array, 0) == 0;
}

int32_t EventRound::SecondsLeft() const {
    using Limits = std::numeric_limits<int32_t>;
    const int64_t left = date_next_init - QFNetwork::EstimatedCurrentServerTime();
    return static_cast<int32_t>(std::clamp<int64_t>(left, Limits::min(), Limits::max()));
}

std::string EventRound::TimeText() const {
    const int32_t left = std::max(SecondsLeft(), 0);
    const std::string time = UserEventStat::GetTimeString(left);
    return left < DateTime::kSecondsPerDay ? time : LocalizedText::Get("Common_PreLeft", time + " ");
}

}  // namespace gh
