#include "../SampleOpening.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/screens/AchieveRewardPopupState.h"

namespace gh {
namespace {

const SampleOpening reward(SUB_GAME_STATE::ACHIEVEMENT_REWARD_POPUP, [] {
    AchievementInstance achievement;
    achievement.rsc_id = 1001;
    AchieveRewardPopupState::OpenPopup(achievement);
});

}  // namespace
}  // namespace gh
