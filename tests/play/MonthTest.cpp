// A veteran who leaves the game running for a month, and looks each noon at what is open.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "play/Ways.h"
#include "standin/StandInAccounts.h"
#include "standin/player/ServerClock.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using enum SUB_GAME_STATE;
using testing::HasSubstr;

class MonthTest : public StartupTest {
protected:
    MonthTest() {
        servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("seasoned"); });
        Walk::GoTo("village");
    }

    static void SleepUntil(DateTime date) {
        const int64_t then = StandIn::UtcOf(StandIn::dayZone, date);
        Time::SkipRealtime(static_cast<double>(then - Time::WallClock()));
        Time::SetWallClock(then);
        RunFor(2);  // The icons change places.
        GoHome();
    }

    // Answers with what the screen shows once all rewards are taken, or else with the toast that keeps the player out.
    static std::string Visit(std::string_view button, SUB_GAME_STATE screen) {
        Tap(button);
        RunFor(0.6);
        for (int touches = 0; touches < 20 && Game::CountSubGameStateStack() > 0 && TopPopup() != screen; ++touches)
            Answer([] { Finger::TapAt(Screen::Size() / 2); });
        return Game::CountSubGameStateStack() > 0 ? ScreenText() : ToastText();
    }
    static void GoHome() {
        for (int touches = 0; touches < 20 && Game::CountSubGameStateStack() > 0; ++touches) Answer(Finger::Back);
    }
    static void Answer(void (*otherwise)()) {
        CanTap("OK") ? Tap("OK") : TopPopup() == MESSAGE_TWOBUTTON_POPUP ? Tap("No") : otherwise();
        RunFor(0.6);
    }
    static int64_t Count(std::string_view text, std::string_view word) {
        int64_t count = 0;
        for (size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1)) ++count;
        return count;
    }
};

TEST_F(MonthTest, EachDayOpensWhatItsWeekdayBrings) {
    Visit("WorldBossIcon/Button", WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE);
    Visit("Take the reward", WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE);  // Of the last raid.
    for (int day = 1; day <= 30; ++day) {
        SCOPED_TRACE(day);
        SleepUntil({2026, 6, day, 12, 0});  // The first is a Monday.
        const bool isSaturday = day % 7 == 6, isSunday = day % 7 == 0;
        const std::string arena = Visit("ArenaIcon/Button", ARENA_UI_POPUP_STATE);
        EXPECT_THAT(arena, HasSubstr(isSunday ? "ranking is being settled" : "Opponents"));
        GoHome();
        EXPECT_TRUE(CanTap("GuildBattleIcon/Button"));
        const std::string_view icon = CanTap("WorldRaidIcon/Button") ? "WorldRaidIcon/Button" : "WorldBossIcon/Button";
        const std::string bosses = Visit(icon, WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE);
        EXPECT_EQ(Count(bosses, " Enter]"), isSunday ? 1 : 2) << bosses;  // The raid goes on.
        if (isSunday) continue;
        const std::string todays = Visit("EquipDungeonListItem1/04Button/Button_On", WORLD_BOSS_UI_POPUP_STATE);
        EXPECT_EQ(Count(todays, " Enter]"), isSaturday ? 5 : 1) << todays;
    }
}

}  // namespace
}  // namespace gh
