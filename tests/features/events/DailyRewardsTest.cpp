#include <gmock/gmock.h>

#include "app/startup/GameTexts.h"
#include "features/events/screens/CombineAttendancePopupState.h"
#include "standin/rules/Attendance.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::HasSubstr;

constexpr auto kBoard = CombineAttendancePopupState::kId;

class DailyRewardsTest : public SeasonedTest {
protected:
    // Nothing of today's is claimed.
    DailyRewardsTest() {
        ChangePlayer([](StandIn::Player& player) {
            auto& rewards = player.Of<StandIn::Attendance>();
            for (auto* board : {&rewards.daily, &rewards.special, &rewards.third, &rewards.comeback})
                board->latest = player.now - DateTime::kSecondsPerDay;
        });
    }

    static void EnterVillage() {
        LoadGameTexts("ENG");
        Enter(Game::PLAY_STATE);
        RunRequests();
        RunFor(4);
    }
};

TEST_F(DailyRewardsTest, TheFirstVisitOfADayOpensTheBoardWhichClaimsWhatItShows) {
    EnterVillage();
    EXPECT_EQ(TopPopup(), kBoard);
    EXPECT_THAT(ScreenText(), HasSubstr("A Stamp for Each Day"));
    Tap("Welcome back");
    RunRequests();
    RunFor(2);
    EXPECT_THAT(ScreenText(), HasSubstr("11 d left"));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
