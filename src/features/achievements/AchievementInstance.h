#pragma once

#include "data/QFElementSO.h"
#include "data/schema/QuestRows.h"

namespace gh {

// The player's progress in one achievement.
class AchievementInstance : public QFElementSO {
public:
    int32_t do_cnt = 0;    // As the server has last reported it.
    int32_t rewarded = 0;  // Above 0 once its reward was taken.
    int32_t locked = 0;    // Above 1 while the step of the chain before it waits.

    const Achievement* RSC() const;
    void Init();  // As a record that the server has just opened.

    bool Is(Achievement::CATEGORY category) const { return RSC() && RSC()->Category() == category; }
    bool IsFor(Achievement::PURPOSE_TYPE purpose) const { return RSC() && RSC()->PurposeType() == purpose; }
    bool isContinuous() const;  // A step of a chain.

    bool IsOpen() const { return locked <= 1; }
    bool IsShown() const;     // The player's level is high enough.
    bool Rewardable() const;  // Its count is reached.
    bool IsClaimable() const { return Rewardable() && rewarded <= 0; }
    bool IsWaiting() const { return IsClaimable() && IsOpen() && IsShown(); }  // On its page, as the marks tell.

    void HaveReward() const;  // Presents the reward that the player has just been given.
};

}  // namespace gh
