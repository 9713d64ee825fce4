#include <gmock/gmock.h>

#include "app/AtLogout.h"
#include "core/QFDictionary.h"
#include "engine/base/Time.h"
#include "engine/controls/ScrollList.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/requests/QFReqAchievementReward.h"
#include "features/achievements/screens/AchievementPopupState.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/social/screens/PostPopupState.h"
#include "net/QFNetErrorCode.h"
#include "player/UserStat.h"
#include "standin/rules/Achievements.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using namespace StandIn;
using enum Achievement::PURPOSE_TYPE;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Purpose = Achievement::PURPOSE_TYPE;

// The rows are those of content/data/achievement.txt.
class AchievementTest : public PlayerTest {
protected:
    explicit AchievementTest(std::string_view player = "seasoned") : PlayerTest(player) { EnterVillage(); }

    void EnterVillage() {
        PlayerTest::EnterVillage();
        Settle();
        TakeSentApis();
    }
    static void Settle() {
        RunRequests();
        RunFor(3.2);
        RunRequests();
    }
    static void Report(Purpose purpose, int32_t quantity = 1) { AchievementManager::DoAchievement(purpose, quantity); }
    static void Do(Purpose purpose, int32_t quantity = 1) {
        Report(purpose, quantity);
        Settle();
    }
    static void Open() {
        Game::Push<AchievementPopupState>();
        Settle();
    }
    static AchievementInstance& Record(int32_t id) { return *Game::achievementInstanceDic()[id]; }

    // "3012 x500" for each report that has reached the server, and "|" between two requests.
    std::string TakeReports() {
        std::string told;
        for (const auto& request : server.TakeSeen()) {
            if (request.api != "QFReqAchievementAction") continue;
            if (!told.empty()) told += " | ";
            for (const JSONRef report : (*request.Data())["achieve_action_list"])
                told += Format("{0} x{1} ", report["achievement_rsc_id"].Int32(), report["action_count"].Int32());
        }
        return told;
    }
};

TEST_F(AchievementTest, ADeedCountsForAllThatAskForIt) {
    const int32_t weekly = Record(2002).do_cnt, lasting = Record(3012).do_cnt;
    Do(USAGE_GOLD, 500);
    EXPECT_EQ(TakeReports(), "3012 x500 ") << "a step of a chain stands for the others";
    EXPECT_EQ(Record(1003).do_cnt, 7000);
    EXPECT_EQ(Record(2002).do_cnt, weekly + 500);
    EXPECT_EQ(Record(3012).do_cnt, lasting + 500);

    Do(EQUIPMENT_POWERUP_COMPLETE);
    EXPECT_EQ(TakeReports(), "2003 x1 ") << "that of the day is claimed";
    for (int i = 0; i < 45; ++i) Report(PVP_COMPLETE);
    Record(2001).rewarded = 1;
    Report(EQUIPMENT_POWERUP_COMPLETE);
    Settle();
    EXPECT_EQ(TakeReports(), "2003 x1 ") << "what has been claimed meanwhile";
}

TEST_F(AchievementTest, AReachedGoalLightsItsTabAndPays) {
    Open();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Money Must Roll"), HasSubstr("6,500/10,000"), HasSubstr("340")));
    Do(USAGE_GOLD, 4000);
    EXPECT_EQ(NoticeGuideManager::noticeGuideScrollList()->Count(), 1) << "a banner tells it";
    const int32_t hearts = UserStat::MyStat().FriendshipPoint();
    Tap("Rows/0/Button");  // The day's list has an order of its own.
    RunRequests();
    EXPECT_EQ(TopPopup(), Game::ACHIEVEMENT_REWARD_POPUP);
    EXPECT_EQ(PopupText("Popup/Text_Title"), "Money Must Roll");
    EXPECT_EQ(UserStat::MyStat().FriendshipPoint(), hearts + 10);
    EXPECT_EQ(UserStat::MyStat().AchievementPoint(), 350);
    Settle();

    Tap("03Button_Normal");
    EXPECT_THAT(ScreenText(), HasSubstr("Seasoned Captain"));
    EXPECT_FALSE(Record(3003).IsOpen());
    Send<QFReqAchievementReward>(3002);
    Settle();
    EXPECT_TRUE(Record(3003).IsOpen()) << "the next step";
    EXPECT_EQ(Record(3003).do_cnt, 50);
    Tap("04Button_All");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Seasoned Captain"), HasSubstr("Claimed")));
    ExpectSameAfterLogin();
}

TEST_F(AchievementTest, HeartsForWhichThereIsNoRoomWaitInTheMailbox) {
    ChangePlayer([](Player& player) { player.purse["friend_point"] = 997; });
    EnterVillage();
    Do(USAGE_GOLD, 4000);
    Open();
    Tap("Rows/0/Button");
    Settle();
    EXPECT_EQ(UserStat::MyStat().FriendshipPoint(), 1000);
    Game::ClearSubGameState(true);
    PostPopupState::OpenPopup(PostPopupState::POST_TAB_TYPE::FRIEND_POINT);
    Settle();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("You had no room left."), HasSubstr("x7")));
    ExpectSameAfterLogin();
}

TEST_F(AchievementTest, NoTabIsMarkedForWhatHigherLevelsShow) {
    for (const auto& entry : Game::achievementInstanceDic()) {
        entry.Value->do_cnt = entry.Value->RSC()->count;
        entry.Value->rewarded = entry.Value->IsShown() ? 1 : 0;
    }
    Open();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Today (chosen)]"), HasSubstr("Lasting]")));
    Tap("03Button_Normal");
    EXPECT_THAT(ScreenText(), HasSubstr("You have finished all lasting feats that are open to you."));
}

TEST_F(AchievementTest, WhatIsLeftUnclaimedKeepsTheVillagesMark) {
    Do(USAGE_GOLD, 4000);
    Open();
    Game::PopSubGameState();
    Settle();
    EXPECT_TRUE(GameObject::FindInScenes("04Achievement Notice Icon")->Get("New").ActiveInHierarchy());
}

TEST_F(AchievementTest, AllOfTheDaysGoalsReachOneMore) {
    Do(USAGE_GOLD, 10000);
    Do(SUMMON_UNIT);
    EXPECT_FALSE(AchievementManager::IsDailyQuestCompleted());
    Do(UNIT_POWERUP_COMPLETE);
    Settle();
    EXPECT_TRUE(AchievementManager::IsDailyQuestCompleted()) << "although the pets' patrol is for higher levels";
    server.TakeSeen();
    Do(SUMMON_UNIT);
    EXPECT_EQ(TakeReports(), "1004 x1 ") << "it is told only once";
    EXPECT_TRUE(Send<QFReqAchievementReward>(1059)->isSucces);
    ExpectSameAfterLogin();
}

TEST_F(AchievementTest, ANewDayBeginsUnderAnOpenScreen) {
    constexpr int64_t kDay = 24 * 60 * 60;
    Open();
    EXPECT_THAT(ScreenText(), HasSubstr("30/30"));
    Time::SetWallClock(Time::WallClock() + kDay);
    Tap("Rows/0/Button");
    RunRequests();
    EXPECT_EQ(ToastText(), "A new day has begun. Your feats begin anew.");
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("0/30"), Not(HasSubstr("30/30"))));

    // As midnight sets it, while the server is out of order.
    AchievementManager::IsUpdateState = true;
    server.FailNext("QFReqAchievementState", QFNetErrorCode::FAILURE_NOT_EXIST_ACHIEVE_STATE);
    TakeSentApis();
    Settle();
    if (ErrorDialogText()) ConfirmErrorDialog();
    RunFor(5);
    RunRequests();
    EXPECT_FALSE(AchievementManager::IsUpdateState);
}

TEST_F(AchievementTest, TheFirstDeedOfADayAsksForTheNewGoalsAndAllCountForThem) {
    AchievementInstance& energy = Record(1001);
    for (const int deeds : {1, 2}) {
        server.WithPlayer([](Player& player) { player.Of<Achievements>().of.erase(1001); });
        energy.rewarded = 1;     // Yesterday.
        Time::SkipRealtime(61);  // It is asked for once a minute.
        AchievementManager::IsUpdateState = true;
        for (int deed = 0; deed < deeds; ++deed) Report(USAGE_ENERGY, 5);
        Settle();
        EXPECT_EQ(energy.do_cnt, deeds * 5);
        std::vector<std::string> sent = TakeSentApis();
        std::erase_if(sent, [](const std::string& api) { return !api.starts_with("QFReqAchievement"); });
        EXPECT_THAT(sent, ElementsAre("QFReqAchievementState", "QFReqAchievementAction"));
    }
}

TEST_F(AchievementTest, WhatThePlayerHasHadBeforeIsReported) {
    Record(3003).do_cnt = 48;            // Level 50
    Record(3031).do_cnt = -100'000'000;  // 4 pets, and a server that talks nonsense
    Record(3042).do_cnt = 300;           // 340 points
    Record(3024).do_cnt = 0;             // Heroes of the light
    Record(3022).do_cnt = Record(3022).RSC()->count;
    AchievementManager::CheckAndSynchronizeNormalAchievement();
    Settle();
    EXPECT_THAT(TakeReports(), AllOf(HasSubstr("3002 x1 3002 x1 "), HasSubstr("3031 x1 3031 x1 3031 x1 3031 x1 "),
                                     HasSubstr("3042 x40 "), HasSubstr("3024 x"), Not(HasSubstr("3022"))));
}

TEST_F(AchievementTest, ABrokenListOfCountsIsReadUpToTheBreak) {
    server.ReplyNext("QFReqAchievementAction", JSONObject::Parse(R"({"achievement_state_list": [{"achievement_state":
        [{"achievement_rsc_id": 1004, "action_count": 9}, null, {"achievement_rsc_id": 1002, "action_count": 1}]}]})"));
    Do(SUMMON_UNIT);
    EXPECT_EQ(Record(1004).do_cnt, 1) << "no more than it takes";
    EXPECT_EQ(Record(1002).do_cnt, 0);
    EXPECT_FALSE(AchievementManager::IsExistTypeInQueue(SUMMON_UNIT));
    EXPECT_FALSE(ErrorDialogText());
}

TEST_F(AchievementTest, TheNextAccountMeetsNoneOfThem) {
    Do(SUMMON_UNIT);
    Report(USAGE_GOLD, 5);
    AchievementManager::EnqueueInAchievementGuideQueue(Game::achievementInstanceDic()[1004]);
    TakeSentApis();
    AtLogout::ForgetAll();
    EXPECT_EQ(AchievementManager::ActedAchievementQueueCount(), 0);
    Settle();
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqAchievementAction")));
}

class FeatsWithFullJewelsTest : public AchievementTest {
protected:
    FeatsWithFullJewelsTest() : AchievementTest("full-jewels") {}
};

TEST_F(FeatsWithFullJewelsTest, AJewelNeedsRoom) {
    Open();
    Tap("03Button_Normal");
    const auto claim = [](int32_t id) {
        const auto request = Send<QFReqAchievementReward>(id);
        if (!request->isSucces) QFReqAchievementReward::ToastRefusal(request->retCode);
        return request->isSucces;
    };
    EXPECT_FALSE(claim(3021));
    EXPECT_EQ(ToastText(), "You have no room for more jewels.");
    EXPECT_EQ(Record(3021).rewarded, 0);
    EXPECT_TRUE(claim(3023)) << "a hero";
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
