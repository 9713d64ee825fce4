#pragma once

#include <memory>

#include "features/social/User.h"
#include "features/social/screens/RankerRow.h"

namespace gh {

// A player in a ranking of the arena.
struct ArenaRankListItemContainer : RankerRow {
    void Show(const std::shared_ptr<User>& ranker) const { ShowRanker(*ranker, ranker->rankerInfo.score); }
};

}  // namespace gh
