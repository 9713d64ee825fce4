/*
 * Counts the seconds to the next mission period by the estimated server time, never below 0.
 */
#include "features/guild/GuildMissionData.h"

#include <algorithm>

#include "core/SaturatingCast.h"
#include "net/QFNetwork.h"

namespace gh {

int32_t GuildMissionData::missionRemainTime() const {
    return SaturatingCast(std::max<int64_t>(mission_next_update_time - QFNetwork::EstimatedCurrentServerTime(), 0));
}

}  // namespace gh
