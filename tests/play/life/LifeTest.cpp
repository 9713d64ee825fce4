/*
 * Lets simulated players of different care live for some days and checks how far they come in the
 * story, the tower, their level and their crystals. The fixtures differ in the care and fate they
 * hand to Life, while the shared Live reads LIFE_DAYS to choose between a single visit and a run
 * of whole days. The evening test has its own loop, because it checks its expectations after each
 * evening.
 */
#include <cstdlib>
#include <iostream>

#include "Life.h"
#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "standin/rules/Tower.h"
#include "support/Seeds.h"

namespace gh {
namespace {

constexpr int32_t kLastHardStage = 1706, kTowerDungeon = 1101, kFloors = 50;

// scripts/life lets each seed live so many days, and tells of them. Otherwise a player to whom everything is open looks
// in once.
class LifeTest : public Life {
protected:
    using Life::Life;

    // True only if both goals are met: the last hard stage is won and the best tower result is at
    // least kFloors.
    bool HasComeFar() {
        int32_t floors = 0;  // Also in a former month.
        server.WithPlayer([&](StandIn::Player& player) { floors = StandIn::MostFloors(player, kTowerDungeon); });
        return HasWon(kLastHardStage) && floors >= kFloors;
    }
    void Live() {
        constexpr int kFights = 12;
        constexpr int32_t kVeteran = 100'000;
        // Without the setting this is 0: one visit with plenty of experience, after which client
        // and server must agree. The loop below then doesn't run.
        const uint32_t days = NumberSetting("LIFE_DAYS", 0);
        if (days == 0) {
            ChangePlayer([](StandIn::Player& player) { player.exp = kVeteran; });
            LookIn(kFights);
            EXPECT_EQ(DifferencesAfterLogin(), "");
        }
        for (uint32_t day = 0; day < days; ++day) {
            LiveADay();
            std::cout << Tell() << std::endl;
            Keep("day");
            Restart();  // Each day begins with a login.
        }
    }
};

struct GrowingLifeTest : LifeTest, testing::WithParamInterface<uint32_t> {
    // The seed of the test parameter becomes the fate, so each instance lives another life.
    GrowingLifeTest() : LifeTest(Care::Grows, GetParam()) {}
};
struct CarelessLifeTest : LifeTest {
    CarelessLifeTest() : LifeTest(Care::Fights, /*fate=*/0) {}
};
struct EveningLifeTest : LifeTest {
    EveningLifeTest() : LifeTest(Care::Grows, /*fate=*/0) {}
};
struct AbsentLifeTest : LifeTest {
    AbsentLifeTest() : LifeTest(Care::LogsIn, /*fate=*/0) {}
};

TEST_P(GrowingLifeTest, WinsTheHardStoryAndHalfTheTower) {
    Live();
    // The expectation turns with the environment: a long life must reach both goals, while the
    // single visit without LIFE_DAYS must not.
    EXPECT_EQ(HasComeFar(), std::getenv("LIFE_DAYS") != nullptr) << Tell();
}

TEST_F(CarelessLifeTest, WinsNeither) {
    Live();
    EXPECT_FALSE(HasWon(kLastHardStage)) << Tell();
    EXPECT_LT(FloorsOf(kTowerDungeon), kFloors) << Tell();
}

TEST_F(EveningLifeTest, OpensSomethingEachEveningAndHasTheStoryForWeeks) {
    constexpr uint32_t kWeek = 7, kFortnight = 14;
    // Counts the tutorials whose start level the player has reached, so it grows only when a new
    // level passes one of them.
    const auto openings = [] {
        return std::ranges::count_if(Game::RSC().tutorial->dic, [](const auto& lesson) {
            return lesson.value.start_level <= UserStat::MyStat().Level();
        });
    };
    // The default is one evening here, not none as in Live, so the checks of the first day run in
    // every case.
    for (uint32_t day = 1; day <= NumberSetting("LIFE_DAYS", 1); ++day) {
        const auto before = openings();
        LiveAnEvening();
        std::cout << Tell() << std::endl;
        Keep("evening");
        if (day == 1) EXPECT_TRUE(TutorialManager::IsStartLevelReached(TutorialType::BlackMarket));
        // Strictly more than before: in the first seven evenings, one that opens nothing fails.
        if (day <= kWeek) EXPECT_GT(openings(), before);
        if (day <= kFortnight) EXPECT_FALSE(HasWon(kLastHardStage));
        Restart();
    }
}

TEST_F(AbsentLifeTest, IsPaidForLoggingIn) {
    Live();
    EXPECT_GT(UserStat::MyStat().Crystal(), 350) << Tell();
}

INSTANTIATE_TEST_SUITE_P(, GrowingLifeTest, Seeds(1), SeedName);

}  // namespace
}  // namespace gh
