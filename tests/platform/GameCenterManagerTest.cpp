/*
 * Checks signing in to the game service of the phone, and what depends on it: scores, stored login
 * and quests. The module has to be built before the manager is used, and its answers come from the
 * scripted phone. A sign-in takes effect after a Step, when its callback has arrived.
 */
#include "platform/GameCenterManager.h"

#include "platform/PlatformTest.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

using namespace testing;

using GameCenterManagerTest = PlatformTest;

TEST_F(GameCenterManagerTest, LoadsItsDataOnceForEachSignInInTheVillage) {
    Build(ModuleBuilder::GAMECENTER);
    Enter(Game::PLAY_STATE);
    for (int visit = 0; visit < 2; ++visit) {
        // The sign-in callback comes twice, but the data may be loaded once. The second visit
        // shows that signing out makes loading possible again.
        ThePhone().BreakNext("GameCenterPlugInCallBack", Mishap::Twice);
        GameCenterManager::ShowLeaderBoard();  // Signs in instead.
        Step(2);
        EXPECT_THAT(TakeCalls("onLoadPGSData"), SizeIs(1));
        GameCenterManager::ReportScoreToLeaderBoard(120);
        GameCenterManager::GameCenterLogOut();
        // Comes after signing out, so 130 must not be reported, while 120 was.
        GameCenterManager::ReportScoreToLeaderBoard(130);
        EXPECT_THAT(TakeCalls("ReportToLeaderBoard"), ElementsAre(ElementsAre(_, AndroidValue(int64_t{120}))));
    }
}

TEST_F(GameCenterManagerTest, AFailedSignInIsNotRepeatedAtTheNextStart) {
    Build(ModuleBuilder::GAMECENTER);
    UserDataManager::CommonData().IsADGameCenterLogin.Set(true);
    // The flag is stored as true, yet the sign-in cannot succeed offline. The failure must clear
    // it in what the restart reads back, or the next start would try again.
    ThePhone().isOnline = false;
    GameCenterManager::GameCenterLogin();
    Step();
    Restart();
    EXPECT_FALSE(UserDataManager::CommonData().IsADGameCenterLogin());
}

TEST_F(GameCenterManagerTest, NobodySignsInWithoutAWorkingService) {
    // The service is missing in the first case and refuses to start in the second. The first
    // element spells out its type because the braces of the second could not give one.
    for (const auto& [call, result] :
         {std::pair<const char*, AndroidValue>{"mPGSHelper", {}}, {"InitGooglePlayGameService", 1}}) {
        // Each case needs a fresh module, with the answer scripted before Build, since the service
        // is asked for while the module starts.
        Restart();
        PhoneScript().Answer(call, result);
        Build(ModuleBuilder::GAMECENTER);
        GameCenterManager::ShowQuest();
        GameCenterManager::RequestQuest(TutorialType::Arena);
        EXPECT_THAT(TakeCalls("OnSignIn"), IsEmpty()) << call;
    }
}

TEST_F(GameCenterManagerTest, ClaimsCompletedQuestsAndAnnouncesThoseItKnows) {
    Build(ModuleBuilder::GAMECENTER);
    PhoneScript().Answer("GetQuestState", 4);
    // The arena quest alone has milestone state 3; the others get 4. Two callbacks come in, but a
    // single claim may go out, for that quest.
    PhoneScript().On("GetQuestMilestoneState",
                     [](const AndroidCall& call) { return call.Argument<std::string>(0) == "quest_arena" ? 3 : 4; });
    Receive("GameCenterPlugInCallBack", "41");
    Receive("GameCenterPlugInCallBack", "40");
    EXPECT_THAT(TakeCalls("RequestClaimed"), ElementsAre(Arguments{"quest_arena"}));

    for (const char* quest : {"of another game", "quest_arena"}) Receive("GameCenterQuestCompletedCallBack", quest);
    // Both quests are counted, also the unknown one, whose notice is empty. Reading a notice takes
    // it off the list, so the third read finds nothing and gives an empty text again.
    EXPECT_EQ(GameCenterManager::GetCompletedQuestCnt(), 2);
    for (const char* notice : {"", "Quest completed: fight in the arena.", ""})
        EXPECT_EQ(GameCenterManager::GetCompletedQuestInfo(), notice);
}

}  // namespace
}  // namespace gh
