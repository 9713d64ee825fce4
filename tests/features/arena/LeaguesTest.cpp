#include "engine/base/Time.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqAccountTimeInfo.h"
#include "features/arena/screens/ArenaRewardPreviewPopupState.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/worldboss/BossRaidInfo.h"
#include "features/worldboss/screens/BossRaidRewardPreviewPopupState.h"
#include "net/AskAgain.h"
#include "standin/player/ServerClock.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

class LeaguesTest : public SeasonedTest {
protected:
    void GoTo(DateTime date) {
        Time::SetWallClock(StandIn::UtcOf(StandIn::dayZone, date));
        Send<QFReqAccountTimeInfo>();
        TakeSentApis();
    }
    // How often the server is asked for the times while so many seconds pass.
    int64_t AsksWithin(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            Time::SetWallClock(Time::WallClock() + 1);
            Time::SkipRealtime(1);
            Game::IntervalGameLoopTime = 1;
            RefreshInstanceManager::UpdateManager();
            RunRequests();
        }
        return std::ranges::count(TakeSentApis(), "QFReqAccountTimeInfo");
    }
};

TEST_F(LeaguesTest, ALeagueCanBePlayedUntilItsTallyAndAsSoonAsThatIsOver) {
    constexpr int32_t kNormal = LeagueTimes::NORMAL, kCounting = LeagueTimes::CALCULATE;
    const struct {
        LeagueTimes times;  // As seconds from now.
        bool isPlayable, isForcedRefresh;
    } cases[] = {
        {{100, 100, -500, 200, kNormal}, true, false},
        {{100, 100, -500, 200, kCounting}, true, true},
        {{100, 0, 0, 200, kNormal}, true, false},
        {{0, 100, -500, 200, kNormal}, false, false},
        {{100, -1, -500, 200, kCounting}, false, false},
        {{100, 100, 50, -5, kNormal}, true, false},
        {{100, 100, 50, 5, kNormal}, false, false},
        {{}, true, false},
        {{100, -1, -500, 200, LeagueTimes::EMERGENCY}, false, true},
    };
    const auto now = static_cast<int32_t>(QFNetwork::UtcCurrentServerTime());
    for (const auto& [fromNow, isPlayable, isForcedRefresh] : cases) {
        SCOPED_TRACE(testing::PrintToString(&fromNow - &cases[0].times));
        LeagueTimes times = fromNow;
        for (int32_t* time : {&times.end, &times.blocked, &times.start, &times.settled}) *time += now;
        EXPECT_EQ(times.IsPlayable(), isPlayable);
        EXPECT_EQ(times.IsForcedRefresh(), isForcedRefresh);
    }
}

TEST_F(LeaguesTest, TheTimeThatIsLeftRunsOnBetweenTheReplies) {
    GoTo({2026, 6, 6, 22, 0});
    for (const int32_t left : {3600, 600, 0}) {
        EXPECT_EQ(RankData::Instance().league.Left(), left);
        Time::SkipRealtime(3000);
    }
}

TEST_F(LeaguesTest, TheArenaAndTheRewardsTellHowMuchTimeIsLeftAndThenThatTheResultsAreCounted) {
    const std::pair<DateTime, bool> times[] = {{{2026, 6, 6, 22, 59}, false},
                                               {{2026, 6, 6, 23, 1}, true},
                                               {{2026, 6, 7, 12, 0}, true},
                                               {{2026, 6, 8, 0, 1}, false}};
    for (const auto& [time, isCounted] : times) {
        GoTo(time);
        for (const auto screen :
             {ArenaUIPopupState::kId, ArenaRewardPreviewPopupState::kId, BossRaidRewardPreviewPopupState::kId}) {
            Game::PushSubGameState(screen);
            EXPECT_EQ(ScreenText().find("The results are being counted") != std::string::npos, isCounted)
                << ScreenText();
            Game::PopSubGameState(screen, true);
        }
    }
}

TEST_F(LeaguesTest, OnceTheResultsAreSettledTheScreensStartAfreshAndTheServerIsAskedOnce) {
    struct Screen : ViewObserver {
        void UpdateBossDB_State() override { ++updates; }
        int updates = 0;
    } screen;
    BossRaidInfo& boss = BossRaidInfo::Instance();
    GoTo({2026, 6, 6, 22, 59});
    EXPECT_TRUE(RankData::IsPlayable() && BossRaidInfo::IsPlayable());
    GoTo({2026, 6, 7, 23, 59});
    EXPECT_FALSE(RankData::IsPlayable() || BossRaidInfo::IsPlayable());
    boss.ResisterViewObserver(screen);
    boss.SetExist(BossRaidInfo::SubDB::State);
    RankData::Instance().SetExist(RankData::SubDB::State);

    EXPECT_EQ(AsksWithin(55), 0);
    EXPECT_TRUE(boss.IsbExist(BossRaidInfo::SubDB::State));
    EXPECT_EQ(AsksWithin(300), 1);
    EXPECT_FALSE(boss.IsbExist(BossRaidInfo::SubDB::State) || RankData::Instance().IsbExist(RankData::SubDB::State));
    EXPECT_TRUE(RankData::IsPlayable() && BossRaidInfo::IsPlayable());
    boss.NotifyViewObserver(BossRaidInfo::SubDB::State);
    EXPECT_EQ(screen.updates, 1);
}

TEST_F(LeaguesTest, ABadgeShowsTheGradeAndAWinnerOfTheRaid) {
    GameObject& card = GameObject::Create("Card");
    const auto shown = [&card] {
        std::string names;
        for (const GameObject* picture : card.Get("ArenaRankIcon/ArenaGrade").Children())
            if (picture->ActiveSelf()) names += picture->name;
        return names + (card.Get("ArenaRankIcon/WorldRaidReward").ActiveSelf() ? " winner" : "");
    };
    ArenaRankIcon::CreateArenaRankIcon(&card, RankerInfo::ArenaGrade::Challenger, 1, 1);
    EXPECT_EQ(shown(), "702 winner");
    ArenaRankIcon::CreateArenaRankIcon(&card, RankerInfo::ArenaGrade::None, 0.5f, 0);
    EXPECT_EQ(shown(), "701");
    EXPECT_EQ(card.ChildCount(), 1);
}

}  // namespace
}  // namespace gh
