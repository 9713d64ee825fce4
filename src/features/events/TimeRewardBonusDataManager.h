#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The rewards for staying connected.
class TimeRewardBonusDataManager {
public:
    void SaveTimeBonusDataByUserId() { Pending("TimeRewardBonusDataManager::SaveTimeBonusDataByUserId"); }
};

}  // namespace gh
