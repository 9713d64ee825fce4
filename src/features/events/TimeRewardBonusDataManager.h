#pragma once

#include "engine/base/Pending.h"
#include "features/events/AttendanceInfo.h"

namespace gh {

// The rewards for staying connected.
class TimeRewardBonusDataManager : public AttendanceInfo {
public:
    int32_t newTimeRewardNoti = 0;  // Rewards that have just come within reach; until the player is told.

    void InitData() { Pending("TimeRewardBonusDataManager::InitData"); }
    void SessionExpired() { Pending("TimeRewardBonusDataManager::SessionExpired"); }
    void SaveTimeBonusDataByUserId() { Pending("TimeRewardBonusDataManager::SaveTimeBonusDataByUserId"); }
};

}  // namespace gh
