/*
 * Takes one countdown through stopped, paused, started and finished.
 */
#include "core/TimeDealer.h"

#include <gmock/gmock.h>

#include "engine/base/Time.h"

namespace gh {
namespace {

TEST(TimeDealer, CountsDownThroughAPause) {
    TimeDealer dealer(1, 2, 15);
    EXPECT_EQ(dealer.TimeUpdate(), TimeDealer::TIME_STOPPED);
    dealer.TimeStartServer(1000, 0, 1006);
    dealer.TimePause();
    Time::SkipRealtime(4.5);
    EXPECT_EQ(dealer.TimeUpdate(), TimeDealer::TIME_PAUSED);
    EXPECT_EQ(dealer.ProcessedTime(), 6);

    // The pause froze the reading, not the time: 3735 seconds less the 6 gone at the start and the
    // 4.5 skipped leave 3724.5, whose seconds show as 5.
    dealer.TimeUnpause();
    EXPECT_EQ(dealer.TimeUpdate(), TimeDealer::TIME_STARTED);
    EXPECT_EQ(std::tuple(dealer.CurrentCooltimeHour(), dealer.CurrentCooltimeMinuate(), dealer.CurrentCooltimeSecond()),
              std::tuple(1, 2, 5));
    EXPECT_EQ(dealer.CurrentSmallTime(), 3724.5f);

    Time::SkipRealtime(4000);
    EXPECT_EQ(dealer.TimeUpdate(), TimeDealer::TIME_FINISHED);
    EXPECT_EQ(dealer.CurrentTime(), 0);
}

}  // namespace
}  // namespace gh
