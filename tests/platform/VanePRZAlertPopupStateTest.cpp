/*
 * Drives the popup that offers a guest a member account, from its rotating benefits to the joining
 * itself. The fixture creates the guest first; the tests then open the popup through GameUI, tap
 * its buttons and look at the popup, the server requests and the stored preferences. Joining is a
 * chain: a member uid is acquired, two requests go to the game server, and the answer to
 * guest/bind ends the guest play.
 */
#include "platform/VanePRZAlertPopupState.h"

#include "app/SceneLoadState.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/device/Application.h"
#include "engine/text/Format.h"
#include "lobby/GameUIVillage.h"
#include "net/QFServerManager.h"
#include "platform/PlatformTest.h"
#include "platform/QFReqVanePRZCheck.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/screens/AccountChangePopupState.h"
#include "support/Blemishes.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;

class VanePRZAlertPopupStateTest : public PlatformTest {
protected:
    VanePRZAlertPopupStateTest() {
        ConnectAccountPlatform();
        VaneManager::GuestCreate();
        Step();
    }

    static void Open() {
        GameUI::OpenVanePRZAlertPopup();
        Step();
    }

    // The numbers of the highlighted buttons.
    static std::string Marked() {
        // All marks are collected, so two highlighted buttons would give "13" and fail against a
        // single number.
        std::string marked;
        for (const char number : {'1', '2', '3'}) {
            const std::string path = Format("02Middle/Button0{0}/Button0{0}_Select", std::string(1, number));
            if (Game::Popup<VanePRZAlertPopupState>().Get(path).ActiveSelf()) marked += number;
        }
        return marked;
    }
};

TEST_F(VanePRZAlertPopupStateTest, ShowsTheBenefitsInTurnAndGoesOnFromATappedOne) {
    Open();
    RunFor(1);
    Tap("03Button/Button_Cancel");
    Open();  // The first opening's carousel must not turn this one's.
    // The half second puts the looks at 0.5, 3.5, 6.5 and 9.5 seconds after opening, away from the
    // turns, which come every 3 seconds.
    RunFor(0.5);
    for (const char* expected : {"1", "2", "3", "1"}) {
        EXPECT_EQ(Marked(), expected);
        RunFor(3);
    }

    Tap("Button03/Button03");
    EXPECT_EQ(Marked(), "3");
    EXPECT_EQ(PopupText("02Middle/01EventTitle_Text"), "A gift for joining");
    EXPECT_THAT(Blemishes(), IsEmpty());
    // The rotation goes on from the tapped benefit, and 3 is followed by 1.
    RunFor(3);
    EXPECT_EQ(Marked(), "1");
}

TEST_F(VanePRZAlertPopupStateTest, InChinaAGuestMayHaveToJoinOrQuit) {
    QFServerManager::CountryCode = COUNTRY_TYPE::CHINA;
    // 0 goes first, since a quit requested in the round with 1 could still be standing in the
    // other.
    for (const int mustJoin : {0, 1}) {
        Game::RSC().general->guestuser_joinforce_china = mustJoin;
        Open();
        EXPECT_EQ(PopupText("03Button/Button_Cancel_Text"), mustJoin ? "Quit the game" : "Another time");
        Tap("03Button/Button_Cancel");
        EXPECT_EQ(Application::IsQuitRequested(), mustJoin == 1);
    }
}

TEST_F(VanePRZAlertPopupStateTest, InChinaItStaysUntilAMemberAccountIsChosen) {
    QFServerManager::CountryCode = COUNTRY_TYPE::CHINA;
    Game::GameState = Game::PLAY_STATE;
    // The failure hits the first attempt alone: the popup stays after it, and the second tap gets
    // a uid and closes it.
    ThePhone().FailNext("guest/acquire_uid", 2001);
    Open();
    for (const bool stays : {true, false}) {
        Tap("03Button/Button_Ok");
        Step();
        EXPECT_EQ(Game::IsStackedSubGameState(VanePRZAlertPopupState::kId), stays);
    }
}

TEST_F(VanePRZAlertPopupStateTest, AGuestTakesTheGameAlongToANewMemberAccount) {
    const int64_t guest = PlayerInfo::guest_uid;
    // The answer is held back so that the state between the server requests and the finished bind
    // can be looked at.
    ThePhone().BreakNext("guest/bind", Mishap::Late);
    Open();
    Tap("03Button/Button_Ok");
    Step();
    RunRequests();

    const auto sent = server.TakeSeen();
    ASSERT_THAT(sent, SizeIs(2));
    // Doubled braces in the pattern stand for single ones, and {0} is the guest's uid. In the
    // second request it is also the use_uid, as the guest's game is the one to go on with.
    EXPECT_EQ(sent[0].Data().Print(), Format(R"({{"guest_uid":{0},"did":5000001,"candidate_uid":7000001}})", guest));
    EXPECT_EQ(sent[1].Data().Print(), Format(R"({{"guest_uid":{0},"candidate_uid":7000001,"use_uid":{0}}})", guest));
    EXPECT_EQ(StoredPreferences::GetInt("PRZ_state"), 1) << "a restart must be able to finish the bind";
    EXPECT_EQ(Stored("candidate_uid"), "7000001");

    ThePhone().DeliverLateAnswers();
    Step();
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
    EXPECT_TRUE(Game::IsAutoLogin);
    EXPECT_TRUE(SceneLoadState::IsLoading());
    // With the bind answered, nothing may remain that would make the next start repeat it or take
    // up the guest's last login.
    for (const char* key : {"guest_uid", "candidate_uid", "PRZ_state", "last_uid", "last_sessionkey", "last_vid"})
        EXPECT_FALSE(StoredPreferences::HasKey(key)) << key;
}

TEST_F(VanePRZAlertPopupStateTest, AMemberAccountWithAGameIsNotOverwrittenUnasked) {
    const auto game =
        JSONObject::Parse(R"({"user_level":12,"gold":900,"crystal_free":30,"crystal_cash":5,"total_unit_count":8})");
    server.ReplyNext(
        "QFReqVanePRZCheck",
        JSONObject::Object({{"exist", 1}, {"guest_user_data", game}, {"ambrel_user_data", game}, {"is_rewarded", 0}}));
    // The check itself succeeds, but as the member account has a game, no second request may
    // follow on its own.
    EXPECT_TRUE(Send<QFReqVanePRZCheck>()->isSucces);
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqVanePRZCheck"));
    // The free and the paid crystals are added up: 30 + 5 = 35.
    EXPECT_THAT(QFReqVanePRZCheck::ParserSub__user_data(game), FieldsAre(12, 900, 35, 8));
}

}  // namespace
}  // namespace gh
