#include "engine/base/Time.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/screens/WorldBossDungeonSelectPopupState.h"
#include "standin/player/ServerClock.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using testing::Contains;

class WorldBossTest : public SeasonedTest {
protected:
    void GoTo(DateTime date) {
        Time::SetWallClock(StandIn::UtcOf(StandIn::kDayZone, date));
        Send<QFReqAccountTimeInfo>();
        if (PopupState* screen = Game::SubGameStateOBJECT()) screen->GameLoop();
    }
};

TEST_F(WorldBossTest, TheChooserTellsUntilWhenTheBossIsOpenOrClosed) {
    GoTo({2026, 6, 2, 21, 15, 30});
    WorldBossDungeonSelectPopupState::OnOpen();
    EXPECT_THAT(ScreenTexts(), Contains(testing::StartsWith("Time left 02:44:")));
    EXPECT_TRUE(CanTap("EquipDungeonListItem1/04Button/Button_On"));

    GoTo({2026, 6, 7, 12, 0});
    EXPECT_THAT(ScreenTexts(), Contains(testing::StartsWith("Results in 12:00:")));
    Tap("EquipDungeonListItem1/04Button/Button_Off");
    EXPECT_THAT(ToastText(), testing::HasSubstr("12:00:"));
}

}  // namespace
}  // namespace gh
