#pragma once

#include "engine/base/Pending.h"

namespace gh {

// The player's state in the flower event.
class FloraEventData {
public:
    bool Rewardable() const {
        Pending("FloraEventData::Rewardable");
        return false;
    }
    bool IsReceivedAllReward() const {
        Pending("FloraEventData::IsReceivedAllReward");
        return false;
    }
};

}  // namespace gh
