#include "net/ReportQueue.h"

#include <string>

#include "support/EngineTest.h"

namespace gh {
namespace {

ReportQueue<int> reports{3};

class ReportQueueTest : public EngineTest {
protected:
    ReportQueueTest() { Game::GameState = Game::PLAY_STATE; }

    // What leaves in so many ticks: a sign for each tick, or the deeds.
    static std::string Ticks(int count) {
        std::string sent;
        for (int tick = 0; tick < count; ++tick) {
            const size_t before = sent.size();
            reports.UpdateManager([&](const std::vector<int>& deeds) {
                for (const int deed : deeds) sent += std::to_string(deed);
            });
            if (sent.size() == before) sent += ".";
        }
        return sent;
    }
};

TEST_F(ReportQueueTest, DeedsLeaveTogetherAfterMoreThanASecondOfQuiet) {
    reports.Add(1);
    EXPECT_EQ(Ticks(1), ".");
    for (const int deed : {2, 3, 4, 5}) reports.Add(deed);
    EXPECT_EQ(Ticks(5), ".123.45.");
}

TEST_F(ReportQueueTest, TheyWaitOutsideTheVillageAndTheBattle) {
    reports.Add(1);
    Game::GameState = Game::BATTLE_START_STATE;
    EXPECT_EQ(Ticks(5), ".....");
    Game::GameState = Game::BATTLE_STATE;
    EXPECT_EQ(Ticks(1), "1");
}

TEST_F(ReportQueueTest, RefusedOnesLeaveFirstInAMinute) {
    reports.SendAgain({1, 2});
    reports.Add(3);
    EXPECT_EQ(Ticks(62), std::string(61, '.') + "123");
}

}  // namespace
}  // namespace gh
