#include "features/events/AttendanceInfo.h"

#include "core/UtilTime.h"
#include "net/QFNetwork.h"

namespace gh {

bool AttendanceInfo::IsRefresh() const {
    return m_updateTime <= 0 || m_updateTime < QFNetwork::LocalServerTimeWithTimeZone();
}

void AttendanceInfo::SetJsonToData(JSONRef state) {
    if (!state.IsNull()) m_updateTime = Util::GetTimestampOfTodayMidnight();
}

void AttendanceInfo::ReadRewardState(JSONRef state) {
    if (const JSONRef canReward = state["can_reward"]; !canReward.IsNull())
        m_rewardState = canReward.Enum<REWARD_STATE>();
}

}  // namespace gh
