#include "net/AskAgain.h"

#include <cstdint>
#include <vector>

#include "engine/base/Time.h"
#include "standin/StandInReply.h"
#include "support/NetTest.h"

namespace gh {

constexpr std::string_view kLeague = "league";

// Its reply tells when the league ends.
struct LeagueProbe : IProtocol {
    static void MakePacket(JSONObject&) {}
    void ReceivePacket(JSONRef json, QFNetResult&) override { AskAgain::At<LeagueProbe>(kLeague, json["end"].Int64()); }
};

namespace {

class AskAgainTest : public NetTest {
protected:
    static int64_t Now() { return QFNetwork::EstimatedCurrentServerTime(); }

    // From now on the server tells an end that is so many seconds away.
    void TellEnd(int64_t seconds) {
        auto reply = JSONObject::Object();
        reply.AddField("end", Now() + seconds);
        server.SetSample("LeagueProbe", std::move(reply));
    }

    // The seconds after which the server was asked, while so many pass.
    std::vector<int> AskedWithin(int seconds,
                                 const std::function<void()>& tick = RefreshInstanceManager::UpdateManager) {
        std::vector<int> asked;
        for (int second = 1; second <= seconds; ++second) {
            Time::SkipRealtime(1);
            tick();
            RunRequests();
            if (ErrorDialogText()) ConfirmErrorDialog();
            asked.insert(asked.end(), TakeSentApis().size(), second);
        }
        return asked;
    }
};

TEST_F(AskAgainTest, ATimerAsksAtTheToldTimeAndWaitsAMinuteAfterAPastTime) {
    int passed = 0;
    AskAgain::At<LeagueProbe>(kLeague, Now() + 5, {.onPassed = [&] { ++passed; }});
    TellEnd(-100);
    EXPECT_THAT(AskedWithin(200), testing::ElementsAre(5, 65, 125, 185));
    EXPECT_EQ(passed, 1);
    TellEnd(90);
    EXPECT_THAT(AskedWithin(100), testing::ElementsAre(45, 90));
}

TEST_F(AskAgainTest, ATimerDoesNotAskTwiceAtOnce) {
    TellEnd(1000);
    AskAgain::At<LeagueProbe>(kLeague, Now() + 1);
    AskAgain::At<LeagueProbe>("another league", Now() + 1);
    EXPECT_THAT(AskedWithin(50), testing::ElementsAre(1));
}

TEST_F(AskAgainTest, AScreenThatTriesEachSecondAsksAsRarely) {
    int64_t end = Now() + 5;
    const auto tick = [&] { AskAgain::IfPassed<LeagueProbe>(end); };
    TellEnd(-100);
    server.FailNext("LeagueProbe", 7777);
    const std::vector<int> asked = AskedWithin(100, tick);
    EXPECT_THAT(asked, testing::ElementsAre(5, testing::AllOf(testing::Ge(65), testing::Le(66))));
    end = Now() + 3;
    EXPECT_THAT(AskedWithin(20, tick), testing::ElementsAre(3));
}

}  // namespace
}  // namespace gh
