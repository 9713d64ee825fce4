#include "engine/input/Finger.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/screens/AchieveRewardPopupState.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

class AchieveRewardPopupTest : public SeasonedTest {
protected:
    AchieveRewardPopupTest() { Enter(Game::PLAY_STATE); }

    static void Open() {
        AchievementInstance achievement;
        achievement.rsc_id = 1002;
        AchieveRewardPopupState::OpenPopup(achievement);
        Step();
    }
    static bool IsOpen() { return TopPopup() == Game::ACHIEVEMENT_REWARD_POPUP; }
};

TEST_F(AchieveRewardPopupTest, ItClosesByATouchAfterItsFirstSecondOrByItself) {
    Open();
    EXPECT_EQ(PopupText("Popup/Text_Product"), "Gold x2,000");
    Finger::PressAt({100, 100});
    RunFor(1.2);
    Finger::Lift();
    Step(2);
    EXPECT_TRUE(IsOpen()) << "the touch began too early";
    Finger::PressAt({100, 100});
    Finger::Lift();
    Step(2);
    EXPECT_FALSE(IsOpen());

    Open();
    EXPECT_TRUE(IsOpen());
    RunFor(3.5);
    EXPECT_FALSE(IsOpen());
}

}  // namespace
}  // namespace gh
