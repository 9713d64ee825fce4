#pragma once

#include <functional>

#include "engine/base/Pending.h"
#include "features/arena/RankerInfo.h"

namespace gh {

// Tells the grade that the player has reached in the last league, and what it pays.
class ArenaRankRewardPopupState {
public:
    static void OpenPopup(RankerInfo::ArenaGrade grade, const std::function<void()>& onClosed) {
        Pending("ArenaRankRewardPopupState::OpenPopup", grade, onClosed);
    }
};

}  // namespace gh
