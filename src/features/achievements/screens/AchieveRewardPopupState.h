#pragma once

#include "player/screens/RewardPopupState.h"

namespace gh {

class AchievementInstance;

// Presents the reward of an achievement.
class AchieveRewardPopupState : public RewardPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::ACHIEVEMENT_REWARD_POPUP;

    static void OpenPopup(const AchievementInstance& achievement);
};

}  // namespace gh
