#include "app/startup/TitleState.h"

#include "app/startup/NetInitHelper.h"
#include "core/UtilTime.h"
#include "engine/device/Application.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "net/QFNetErrorCode.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/ActiveUserManager.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "support/Blemishes.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;

// For tests in which a request must be refused and the reason does not matter.
constexpr int32_t kAnyRefusal = 999;

class TitleStateTest : public StartupTest {
protected:
    // Amends the next reply of the version request.
    void AnnounceNext(const JSONObject& changes) {
        // The queued reply replaces the ordinary one as a whole. It therefore needs the addresses
        // and the version as well, or the start could not go on to the content.
        auto reply = JSONObject::Object({{"CDN_rsc_url", servers->content.StaticDataAddress()},
                                         {"CDN_contents_root_url", servers->content.ContentAddress()}});
        // The doubled braces are literal braces to Format; only {0} is filled in.
        reply.AddFieldObjByString("req_get_rsc_version", Format(R"({{"version": [{{"name": "version", "ver": {0}}}]}})",
                                                                servers->content.StaticDataVersion()));
        reply.Merge(changes);
        servers->game.ReplyNext("QFReqCombineVersion", reply);
    }
};

// --- Before the touch

TEST_F(TitleStateTest, WaitsForThePlayersChoiceOfAServerAndKeepsIt) {
    const auto limited = JSONObject::Parse(R"({"country_code": 3, "interface": 0, "local_timezone": "Asia/Tokyo"})");
    servers->game.SetSample("QFReqCheckCountry", limited);
    RunToDialog();
    PressBackKey();
    // Neither the back key nor a wait longer than the platform is given may close the choice or
    // put another dialog over it.
    RunFor(TitleState::kPlatformPatience + 1);
    ASSERT_EQ(TopPopup(), Game::SERVER_SELECT_POPUP_STATE);
    EXPECT_THAT(Blemishes(), IsEmpty());
    EXPECT_FALSE(ActiveUserManager::ActiveUserInitialized);
    // Nothing beyond the country check may go out before the player has chosen.
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqCheckCountry"));

    Tap("Japan");
    Tap("OK");
    RunToTitle();
    EXPECT_TRUE(ActiveUserManager::ActiveUserInitialized);
    EXPECT_EQ(QFServerManager::LocalServerTimeZoneID, "Asia/Tokyo");

    Restart();
    // The same reply would bring up the choice again. This time nothing is tapped, so the title is
    // reached only if the earlier answer was kept.
    servers->game.SetSample("QFReqCheckCountry", limited);
    RunToTitle();
    EXPECT_EQ(QFServerManager::GetCurrentServer(), SERVER_TYPE::REAL_SERVER_JAPAN);
}

TEST_F(TitleStateTest, OnlyTheVersionThatTheStoreReviewsIsInReview) {
    for (const bool isReviewed : {false, true}) {
        Restart();
        // Both rounds announce an active review. Only the version differs, and it must equal that
        // of the running app.
        const std::string version = isReviewed ? NativeBridgeInterface::getInstance().getAppVersion() : "0.9.0";
        servers->game.SetSample(
            "QFReqCheckCountry",
            JSONObject::Object(
                {{"country_code", 1}, {"interface", 1}, {"qa_app_active", 1}, {"qa_app_target_version", version}}));
        RunToTitle();
        EXPECT_EQ(QFServerManager::isInReview, isReviewed);
    }
}

TEST_F(TitleStateTest, GoesOnWithoutTheCountryWhenItsRetryIsRefused) {
    servers->game.BreakNext(StandInGameServer::Mishap::Drop);
    RunToDialog();
    // Declines the retry offered after the dropped country check; the start then falls back to the
    // global server.
    Tap("No");
    RunToTitle();
    EXPECT_EQ(QFServerManager::CountryCode, COUNTRY_TYPE::GLOBALZ);
}

TEST_F(TitleStateTest, WarnsOfALineOnWhichOthersCanReadTheLogin) {
    RunToTitle();
    // An address without a scheme is treated like plain http, and the scheme is matched in either
    // case. Encrypted lines and the machine's own loopback addresses raise no warning.
    const std::pair<const char*, bool> cases[] = {
        {"http://game.test/gateway", true},   {"HTTP://192.168.0.7:80", true}, {"game.test", true},
        {"https://game.test/gateway", false}, {"http://localhost:80", false},  {"http://[::1]/", false},
    };
    for (const auto& [address, isTold] : cases) {
        Settings::Set("server-globalz", address);
        // Clears the toast of the previous case, which would otherwise be read as this one's.
        GameUI::HideToastPopup();
        TitleState::OnDataReady();
        EXPECT_EQ(!ToastText().empty(), isTold) << address;
    }
}

TEST_F(TitleStateTest, OffersARetryWhenThePlatformKeepsSilent) {
    // Only one registration stays unanswered, so the attempt that the dialog's button starts can
    // succeed.
    servers->phone->BreakNext(VaneManager::TYPE_DEVICE_REGISTERED, StandInPhone::Mishap::Never);
    EXPECT_THAT(RunToDialog(), HasSubstr("account service could not be started"));
    Tap("OneConfirm_Button");
    RunToTitle();
}

TEST_F(TitleStateTest, SendsAnOutdatedClientToTheStore) {
    servers->game.ReplyNext(
        "QFReqCombineVersion",
        JSONObject::Object({{"update_code", 1}, {"latest_version_url", "https://store.test/game"}}));
    EXPECT_THAT(RunToDialog(), HasSubstr("too old"));
    Tap("OK");
    EXPECT_EQ(Application::LastOpenedURL(), "https://store.test/game");
    EXPECT_TRUE(Application::IsQuitRequested());
    // The start must stop at the version reply, before it loads content that the old client may
    // not understand.
    EXPECT_THAT(servers->content.TakeAsked(), IsEmpty());
}

TEST_F(TitleStateTest, SendsNothingMoreOnceTheServerHasDemandedAnUpdate) {
    servers->game.SetVersionBits(JSONObject::Array({10, 3, 2, 0}));
    RunToTitle();
    Tap(kTouch);
    RunToDialog();
    // Emptied while the first dialog is still open, so the last check covers everything after its
    // confirmation: the client shows the notice and sends no request, not even a second later.
    TakeSentApis();
    Tap("OK");
    EXPECT_THAT(RunToDialog(), HasSubstr("too old"));
    RunFor(1);
    EXPECT_THAT(TakeSentApis(), IsEmpty());
}

TEST_F(TitleStateTest, StartsOverAfterAVersionReplyThatTellsNothing) {
    // An empty object is a successful reply without the addresses and versions that the start
    // needs. It must end in an offer to retry, not in a half-made start.
    servers->game.ReplyNext("QFReqCombineVersion", JSONObject::Object());
    EXPECT_THAT(RunToDialog(), HasSubstr("could not be loaded"));
    Tap("Try again");
    RunToTitle();
}

TEST_F(TitleStateTest, AsksForTheVersionsAgainAWhileAfterARefusal) {
    servers->game.FailNext("QFReqCombineVersion", kAnyRefusal);
    RunToDialog();
    // Leaves the dialog open for twice the delay. The wait has to count from the confirmation, not
    // from the refusal, or the tap would send the request at once.
    RunFor(2 * NetInitHelper::kSecondsBeforeAskingAgain);
    Tap("OK");
    RunFor(NetInitHelper::kSecondsBeforeAskingAgain - 0.5);
    // Half a second before the delay is over, the one request on the list is still the refused
    // one.
    EXPECT_THAT(TakeSentApis(), Contains("QFReqCombineVersion").Times(1));
    RunToTitle();
}

TEST_F(TitleStateTest, TellsHowLongAMaintenanceLasts) {
    RunToTitle();
    // The 30 spare seconds absorb the time until the dialog opens, so the text still reads 2 h 5
    // min. An end that has passed counts as zero, and an empty list gives the general words.
    const std::string end = Util::StringFromDateTime(QFNetwork::EstimatedCurrentServerTime() + 2 * 3600 + 5 * 60 + 30);
    const std::pair<std::string, std::string> cases[] = {
        {R"([{"inspect_type": 2, "inspect_finish": ")" + end + "\"}]", "urgent repairs.\nIt opens again in 2 h 5 min"},
        {R"([{"inspect_type": 9, "inspect_finish": "2001-01-01 00:00:00"}])", "in 0 h 0 min 0 s"},
        {"[]", "come back later"},
    };
    for (const auto& [list, words] : cases) {
        // Both replies are queued before the touch, since the refused login is what makes the
        // client ask about the maintenance.
        servers->game.ReplyNext("QFReqInspectStateInfo", JSONObject::Parse(R"({"inspect_state_info": )" + list + "}"));
        servers->game.FailNext("QFReqLogin", QFNetErrorCode::FAILURE_INSPECT_STATE_WORKING);
        Tap(kTouch);
        EXPECT_THAT(RunToDialog(), HasSubstr(words));
        Tap("OK");
        RunToTitle();
    }
}

// --- The login

TEST_F(TitleStateTest, RepeatedTouchesAndAnswersMakeOneStartAndOneLogin) {
    servers->phone->BreakNext(VaneManager::TYPE_DEVICE_REGISTERED, StandInPhone::Mishap::Twice);
    servers->phone->BreakNext(VaneManager::TYPE_GUEST_CREATE, StandInPhone::Mishap::Twice);
    RunToTitle();
    // The platform has already answered its registration twice. Further calls to start the login,
    // and a login answer from outside the running one, must be ignored while it is under way.
    TitleState::GameLoginStart();
    TitleState::GameLoginStart();
    TitleState::OnAmbrelLogin();
    RunToVillage();
    // A late call after the village has opened must not log in a second time either.
    TitleState::UserLogin();
    RunFor(1);
    EXPECT_THAT(TakeSentApis(), AllOf(Contains("QFReqCombineVersion").Times(1), Contains("QFReqLogin").Times(1)));
}

TEST_F(TitleStateTest, ALoginWithoutAnEndGivesTheTouchBack) {
    // The platform never answers the creation of the guest. The login has to give up by itself,
    // and the touch below shows that a new one can begin.
    servers->phone->BreakNext(VaneManager::TYPE_GUEST_CREATE, StandInPhone::Mishap::Never);
    RunToTitle();
    Tap(kTouch);
    EXPECT_THAT(RunToDialog(), HasSubstr("login has failed"));
    Tap("OK");

    // The automatic login after an unreadable reply is refused.
    servers->game.ReplyNext("QFReqLogin", JSONObject::Object());
    // Queued behind the unreadable reply, so it meets the second login, which the client sends
    // without a touch.
    servers->game.FailNext("QFReqLogin", kAnyRefusal);
    Tap(kTouch);
    EXPECT_THAT(RunToDialog(), HasSubstr("could not be read"));
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("QFReqLogin")));
    Tap("OK");
    // This dialog belongs to the refusal, so the unreadable reply is reported once and not for
    // both attempts.
    EXPECT_THAT(RunToDialog(), Not(HasSubstr("could not be read")));
    Tap("OK");
    TouchAndRunToVillage();
}

TEST_F(TitleStateTest, ThePlatformsButtonMakesAMemberOfAGuestAndKeepsTheAccount) {
    RunToTitle();
    TouchAndRunToVillage();
    Game::LogoutSeq(false, false);
    RunToTitle();
    // From here on the list holds only what the button causes: two logins, but a single load of
    // the units. The player number shows that the guest's account was kept.
    TakeSentApis();

    Tap("Log in with Ambrel");
    RunToVillage();
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
    EXPECT_THAT(TakeSentApis(), AllOf(Contains("QFReqVaneGuestExistCheck"), Contains("QFReqLogin").Times(2),
                                      Contains("QFReqUnitList").Times(1)));
    EXPECT_THAT(Logged(), Contains("Logged in as player 1001, a member."));
}

TEST_F(TitleStateTest, InChinaAStrangerLogsInAsAMember) {
    // Under this country code a plain touch takes the member's way, which the platform's button
    // opens elsewhere.
    servers->game.SetSample("QFReqCheckCountry",
                            JSONObject::Object({{"country_code", SERVER_COUNTRY_TYPE::CHINA}, {"interface", 1}}));
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_THAT(TakeSentApis(), Contains("QFReqVaneGuestExistCheck"));
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
}

TEST_F(TitleStateTest, APromotionThatWasBrokenOffIsFinishedAtTheNextStart) {
    RunToTitle();
    servers->phone->BreakNext(VaneManager::TYPE_GUEST_BIND, StandInPhone::Mishap::Never);
    TouchAndRunToVillage();
    // Copied before the promotion begins. Saving it back below wipes out what the attempt has left
    // in the phone's memory, so the next start has to carry the promotion through by itself.
    const PhoneMemory before = servers->phone->memory;
    Game::LogoutSeq(false, false);
    RunToTitle();
    Tap("Log in with Ambrel");
    RunFor(5);
    before.Save();  // The platform has never heard of it.

    Restart();
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_THAT(Logged(), Contains("Logged in as player 1001, a member."));
}

TEST_F(TitleStateTest, WhileThePlatformIsDownOnlyAStoredSessionOrATryLogsIn) {
    const auto down = JSONObject::Object({{"emergency_enable", 1}});
    AnnounceNext(down);
    RunToTitle();
    Tap(kTouch);
    // The platform is announced as down, there is no stored session and no try is allowed, so the
    // login has nothing to go on with.
    EXPECT_THAT(RunToDialog(), HasSubstr("cannot go on"));

    // Queued before the dialog is confirmed, because confirming starts over and asks for the
    // versions again.
    AnnounceNext(JSONObject::Object({{"emergency_enable", 1}, {"emergency_login_try", 1}}));
    Tap("OK");
    RunToTitle();
    TouchAndRunToVillage();
    const int64_t uid = PlayerInfo::socialInfo.uid;

    Restart();
    AnnounceNext(down);
    // The platform would not answer the stored guest either. Reaching the village with the same
    // uid shows that the session kept from the last login is enough.
    servers->phone->BreakNext(VaneManager::TYPE_GUEST_AUTH, StandInPhone::Mishap::Never);
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_EQ(PlayerInfo::socialInfo.uid, uid);
}

}  // namespace
}  // namespace gh
