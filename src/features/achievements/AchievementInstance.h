#pragma once

#include "data/QFElementSO.h"

namespace gh {

struct Achievement;

// The player's progress in one achievement.
class AchievementInstance : public QFElementSO {
public:
    int32_t do_cnt = 0;    // As the server has last reported it.
    int32_t rewarded = 0;  // Above 0 once its reward was taken.
    int32_t locked = 0;

    const Achievement* RSC() const;
    bool Rewardable() const;  // Its count is reached.
    void HaveReward() const;  // Presents the reward that the player has just been given.
};

}  // namespace gh
