#pragma once

#include <vector>

#include "engine/base/Pending.h"
#include "features/arena/RankerInfo.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

// The box that a rank pays.
class RankRandomRewardPopupState {
public:
    static void OpenPopupPVP(RankerInfo::ArenaGrade grade, const std::vector<QFGoodsTypeInstance>& goods) {
        Pending("RankRandomRewardPopupState::OpenPopupPVP", grade, goods);
    }
};

}  // namespace gh
