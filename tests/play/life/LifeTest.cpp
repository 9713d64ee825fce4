#include <cstdlib>
#include <iostream>

#include "Life.h"
#include "support/Seeds.h"

namespace gh {
namespace {

constexpr int32_t kLastHardStage = 1706, kTowerDungeon = 1101, kFloors = 30;

// scripts/life lets each seed live so many days, and tells of them. Otherwise the player only looks in once.
class LifeTest : public Life {
protected:
    using Life::Life;

    bool HasComeFar() { return HasWon(kLastHardStage) && FloorsOf(kTowerDungeon) >= kFloors; }
    bool ComesFar() {
        constexpr int kFights = 6;
        const uint32_t days = NumberSetting("LIFE_DAYS", 0);
        if (days == 0) LookIn(kFights);
        const char* folder = std::getenv("LIFE_PLAYERS");
        for (uint32_t day = 0; day < days && (folder || !HasComeFar()); ++day) {
            LiveADay();
            std::cout << Tell() << std::endl;
            if (folder) Keep(folder);
        }
        return days == 0 ? FloorsOf(kTowerDungeon) > 0 : HasComeFar();
    }
};

struct GrowingLifeTest : LifeTest, testing::WithParamInterface<uint32_t> {
    GrowingLifeTest() : LifeTest(/*usesGrowth=*/true, GetParam()) {}
};
struct IdleLifeTest : LifeTest {
    IdleLifeTest() : LifeTest(/*usesGrowth=*/false, /*fate=*/0) {}
};

TEST_P(GrowingLifeTest, WinsTheHardStoryAndTheThirtiethFloor) {
    EXPECT_TRUE(ComesFar()) << Tell();
}

TEST_F(IdleLifeTest, WinsNeither) {
    EXPECT_EQ(ComesFar(), !std::getenv("LIFE_DAYS"));  // Looking in once is enough for the first floors.
    EXPECT_FALSE(HasWon(kLastHardStage)) << Tell();
    EXPECT_LT(FloorsOf(kTowerDungeon), kFloors) << Tell();
}

INSTANTIATE_TEST_SUITE_P(, GrowingLifeTest, Seeds(1), SeedName);

}  // namespace
}  // namespace gh
