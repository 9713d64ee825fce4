#pragma once

#include <memory>

#include "features/social/screens/RankerRow.h"
#include "features/worldboss/BossRaidUserInfo.h"

namespace gh {

// A player in a ranking against the world boss.
struct BossRaidRankListItemContainer : RankerRow {
    void Show(const std::shared_ptr<BossRaidUserInfo>& ranker) const { ShowRanker(*ranker, ranker->score, "LV."); }
};

}  // namespace gh
