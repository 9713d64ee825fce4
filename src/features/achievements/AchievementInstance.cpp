#include "features/achievements/AchievementInstance.h"

#include "data/schema/QuestRows.h"
#include "player/GoodsRows.h"

namespace gh {

const Achievement* AchievementInstance::RSC() const {
    return FindGoodsRow(&GhRSC::achievement, rsc_id);
}

bool AchievementInstance::Rewardable() const {
    return RSC() && do_cnt >= RSC()->count;
}

}  // namespace gh
