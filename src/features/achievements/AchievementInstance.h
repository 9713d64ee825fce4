#pragma once

#include "data/QFElementSO.h"
#include "engine/base/Pending.h"

namespace gh {

// The player's progress in one achievement.
class AchievementInstance : public QFElementSO {
public:
    bool Rewardable() const {
        Pending("AchievementInstance::Rewardable");
        return false;
    }
};

}  // namespace gh
