#include "features/events/UserEventStat.h"

#include <algorithm>
#include <limits>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/UtilTimeText.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/PerRun.h"
#include "engine/text/DateTime.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

const AtLogout registered([] { UserEventStat::MyEventStat() = {}; });

}  // namespace

UserEventStat& UserEventStat::MyEventStat() {
    return PerRun<UserEventStat>();
}

const BeLegendReward& UserEventStat::PrizeOf(int32_t prize) {
    return Game::RSC().belegend_reward->dic.At(prize);
}

bool UserEventStat::IsClaimable(int32_t prize) const {
    return legend.IsClaimable(prize, PrizeOf(prize).need_point);
}

bool UserEventStat::isCanReceiveRewardsCheck() const {
    for (int32_t prize = 1; prize <= std::ssize(legend.date_reward_array); ++prize) {
        if (IsClaimable(prize)) return true;
    }
    return false;
}

int32_t UserEventStat::GetBeLegendNewIconCheckValue() const {
    constexpr int32_t kNewRound = 1, kClaimable = 0, kNothing = -1;
    return legend.isInitEvent ? kNewRound : isCanReceiveRewardsCheck() ? kClaimable : kNothing;
}

int32_t UserEventStat::GetTimeToDays(int64_t seconds) {
    return seconds < 0 ? 0 : static_cast<int32_t>(std::max<int64_t>(seconds / DateTime::kSecondsPerDay, 1));
}

std::string UserEventStat::GetTimeString(int64_t seconds) {
    constexpr int64_t kMost = std::numeric_limits<int32_t>::max();
    return seconds < 0 ? "" : Util::RemainTimeDaysAndTime(static_cast<int32_t>(std::min(seconds, kMost)));
}

std::string UserEventStat::GetTimeString_Ex(int64_t seconds) {
    constexpr int64_t kHour = 3600, kMinute = 60;
    if (seconds < DateTime::kSecondsPerDay) return GetTimeString(seconds);
    return LocalizedText::Get("Common_Days", seconds / DateTime::kSecondsPerDay) + " " +
           LocalizedText::Get("Common_Hours", seconds % DateTime::kSecondsPerDay / kHour) + " " +
           LocalizedText::Get("Common_Minute", seconds % kHour / kMinute);
}

}  // namespace gh
