#include "app/LogoutSequence.h"

#include "ProbeTest.h"
#include "core/RefreshInstanceManager.h"
#include "engine/base/Time.h"
#include "features/parties/PartyDB.h"
#include "net/QFNetwork.h"
#include "net/ReportQueue.h"
#include "platform/LoginKeys.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/StandInPhone.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

ReportQueue<int> reports;

class LogoutSequenceTest : public ProbeTest {
protected:
    LogoutSequenceTest() {
        ConnectAccountPlatform();
        AddState("village", Game::PLAY_STATE);
        AddState("title", Game::TITLE_STATE);
        LogIn();
    }

    static void LogIn() {
        Game::SetGameState(Game::PLAY_STATE);
        Game::isFirstLoading = false;
        PlayerInfo::isGuestPlay = false;
        PlayerInfo::username = "Mira";
        UserStat::MyStat().SetGold(500);
        LoginKeys::StoreId(LoginKeys::kLastUid, 7);
    }

    static void ExpectFreshTitle() {
        RunFor(0.5);
        EXPECT_EQ(Game::GameState, Game::TITLE_STATE);
        EXPECT_EQ(Game::Logout_Seq, Game::LOGOUT_SEQ_NULL);
        EXPECT_EQ(PlayerInfo::username, "");
        EXPECT_EQ(UserStat::MyStat().Gold(), 0);
        EXPECT_EQ(LoginKeys::StoredId(LoginKeys::kLastUid), 0);
        EXPECT_TRUE(Game::isFirstLoading);
        EXPECT_FALSE(GameUI::IsLockedInput());
    }
};

TEST_F(LogoutSequenceTest, LeavesNothingOfTheSession) {
    const PopupState& waiting = AddPopup("waiting", Game::SALE_POPUP);
    Game::PushSubGameState(Game::SALE_POPUP);
    Game::SavePopupStackAndVisitFriendVillage();
    GameUI::OpenMessagePopup("Title", "Text");
    Game::SetTimeScale(2.5f);
    Game::newFragementList = {1};
    reports.Add(1);
    PartyDB::Instance().SetExist(0);
    RefreshInstanceManager::AddInstance(1, 0, [](const auto&) {}, {}, {});
    QFNetwork::RequestPacket<QFReqGoodsState>();
    const RoutineHandle routine = Game::Instance()->StartRoutine([]() -> Routine { co_await Seconds(60); });

    Game::LogoutSeq(true, false);
    Game::LogoutSeq(false, false);  // Ignored.
    EXPECT_THAT(QFNetwork::PacketQueue, testing::IsEmpty());
    ExpectFreshTitle();
    EXPECT_TRUE(Game::IsAutoLogin);
    EXPECT_EQ(Time::TimeScale(), 1);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    EXPECT_EQ(waiting.RootObj(), nullptr);
    EXPECT_NE(Game::GetSubGSO(Game::SALE_POPUP), &waiting) << "it remembers what the player has chosen on it";
    EXPECT_THAT(Game::newFragementList, testing::IsEmpty());
    EXPECT_THAT(reports.sendWaitingList, testing::IsEmpty());
    EXPECT_FALSE(PartyDB::Instance().IsbExist(0));
    EXPECT_FALSE(RefreshInstanceManager::HaveRefreshInstance(1));
    EXPECT_FALSE(routine.IsRunning());
}

TEST_F(LogoutSequenceTest, AGuestAndAnEmergencySessionDoNotWaitForThePlatform) {
    for (bool* reason : {&PlayerInfo::isGuestPlay, &VaneManager::IsEmergencyMode}) {
        LogIn();
        *reason = true;
        Game::LogoutSeq(false, true);
        ExpectFreshTitle();
        EXPECT_FALSE(VaneManager::IsEmergencyMode);
    }
}

TEST_F(LogoutSequenceTest, AMemberWaitsForThePlatformWithLockedInput) {
    ThePhone().BreakNext("logout", StandInPhone::Mishap::Late);
    Game::LogoutSeq(true, true);
    RunFor(5);
    EXPECT_EQ(Game::GameState, Game::PLAY_STATE);
    EXPECT_TRUE(GameUI::IsLockedInput());
    ThePhone().DeliverLateAnswers();
    ExpectFreshTitle();
}

TEST_F(LogoutSequenceTest, ThePlayerIsForgottenAlsoWhenThePlatformRefuses) {
    ThePhone().FailNext("logout", 2000);
    Game::LogoutSeq(true, true);
    ExpectFreshTitle();
}

TEST_F(LogoutSequenceTest, ASilentPlatformIsGivenUpAndItsLateAnswerIgnored) {
    ThePhone().BreakNext("logout", StandInPhone::Mishap::Late);
    Game::LogoutSeq(true, true);
    RunFor(30);
    ExpectFreshTitle();

    LogIn();
    ThePhone().DeliverLateAnswers();
    RunFor(0.5);
    EXPECT_EQ(Game::GameState, Game::PLAY_STATE);
    EXPECT_EQ(PlayerInfo::username, "Mira");
}

}  // namespace
}  // namespace gh
