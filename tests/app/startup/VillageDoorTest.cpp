/*
 * Checks that the game, left alone in the village, runs a due timer once and sends no request
 * twice while it fills its caches.
 */
#include <set>

#include "core/RefreshInstanceManager.h"
#include "net/QFNetwork.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::IsEmpty;
using testing::Not;

using VillageDoorTest = StartupTest;

TEST_F(VillageDoorTest, RunsTheTimersAndFetchesWhatTheCachesLackOnce) {
    RunToTitle();
    TouchAndRunToVillage();
    TakeSentApis();
    int timerCalls = 0;
    const auto count = [&](const RefreshInstanceManager::Timer&) { ++timerCalls; };
    // Due at the present server time, so it fires within the run below; a second call would mean
    // that it was not marked as done.
    RefreshInstanceManager::AddInstance(1, QFNetwork::UtcCurrentServerTime(), count,
                                        RefreshInstanceManager::RefreshType::AllTime,
                                        RefreshInstanceManager::RefreshTimeZone::UtcTime);

    RunFor(40);

    const std::vector<std::string> sent = TakeSentApis();
    EXPECT_THAT(sent, Not(IsEmpty()));
    // A set drops duplicates, so equal sizes mean that each request went out once.
    EXPECT_EQ(std::set(sent.begin(), sent.end()).size(), sent.size()) << testing::PrintToString(sent);
    EXPECT_EQ(timerCalls, 1);
    EXPECT_FALSE(GameUI::IsLockedInput());
}

}  // namespace
}  // namespace gh
