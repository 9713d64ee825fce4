#include "platform/VaneManager.h"

#include <functional>

#include "app/SceneLoadState.h"
#include "features/social/AmbrelUserDB.h"
#include "features/social/FBRewardInfo.h"
#include "features/social/QFSocial.h"
#include "platform/DeviceInfo.h"
#include "platform/PlatformTest.h"
#include "platform/plugins/VlmVane.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;

using VaneStartTest = PlatformTest;

// First the plugin does not start. Then registering the device fails with 1500, which leads to the
// same dialog, and then with 2000, which is told as a missing connection in a notice. The last tap
// meets no prepared failure, and the start completes with no popup left on the stack.
TEST_F(VaneStartTest, OffersARetryUntilThePlatformHasStarted) {
    PhoneScript().Answer("InitializeEx", static_cast<int32_t>(ErrorCode::NOMEMORY));
    Build(ModuleBuilder::VANE);
    RunRequests();
    EXPECT_THAT(ErrorDialogText(), Optional(HasSubstr("could not be started")));

    PhoneScript().Answer("InitializeEx", 0);
    ThePhone().FailNext("device/registered", 1500);
    ConfirmErrorDialog();
    Step();
    RunRequests();
    EXPECT_THAT(ErrorDialogText(), Optional(HasSubstr("could not be started")));

    ThePhone().FailNext("device/registered", 2000);
    ConfirmErrorDialog();
    Step();
    EXPECT_THAT(Notice(), HasSubstr("no connection"));

    Tap("Popup/Confirm_Button");
    Step();
    EXPECT_TRUE(VaneManager::isDeviceRegistered);
    EXPECT_TRUE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

class VaneManagerTest : public PlatformTest {
protected:
    VaneManagerTest() { ConnectAccountPlatform(); }

    // Three steps leave room for an answer that leads to a further request, such as user/me after
    // auth.
    static void Ask(const std::function<void()>& operation) {
        operation();
        Step(3);
    }
};

TEST_F(VaneManagerTest, SendsEachRequestOnceTheNetworkIsThere) {
    // These values turn up in the expected arguments: 9 and 7 in GuestBind, 9 in guest/auth, Wren
    // in the invitation.
    PlayerInfo::guest_uid = 9;
    PlayerInfo::candidate_uid = 7;
    PlayerInfo::username = "Wren";
    // With a guest of 0, Users leaves out guest_uid and did alike, even though a did of 5 is
    // given.
    const struct {
        std::function<void()> operation;
        std::string method;
        Arguments arguments;
    } cases[] = {
        {VaneManager::Auth, "Auth", {}},
        {VaneManager::UserMe, "AsyncRequest", {"user/me", ""}},
        {VaneManager::GuestCreate, "AsyncRequest", {"guest/create", ""}},
        {VaneManager::GuestAuth, "AsyncRequest", {"guest/auth", R"({"guest_uid":9})"}},
        {VaneManager::GuestAcquireUID, "GuestAcquireUid", {}},
        {VaneManager::GuestBind, "GuestBind", {"9", "7"}},
        {[] { VaneManager::Users({1, 2}, 0, 5); }, "AsyncRequest", {"users", R"({"uid_list":[1,2]})"}},
        {[] { VaneManager::Users({1}, 9, 5); }, "AsyncRequest", {"users", R"({"uid_list":[1],"guest_uid":9,"did":5})"}},
        {[] { VaneManager::Friends(3); }, "AsyncRequest", {"friends/game", R"({"paging":{"page":3}})"}},
        {VaneManager::FBReceivedList, "SocialRequest", {"facebook", "social/received_invite", R"({"limit":"1"})"}},
        {VaneManager::GetFBAppScopeID, "SocialRequest", {"facebook", "social/request_user_profile", ""}},
        {VaneManager::FBInvitation,
         "SocialRequest",
         {"facebook", "social/invite_dialog", R"({"message":"Wren invites you to Glimmerhold."})"}},
        {VaneManager::MoreGames, "ShowDialog", {"game"}},
        {VaneManager::OneOnOneInquiry, "ShowDialog", {"inquiry"}},
    };
    // Taken by value, since the callback names are appended to the arguments below.
    for (auto [operation, method, arguments] : cases) {
        PhoneScript().Answer(method, 0);
        // Offline, the operation must not reach the phone and ends in an error dialog. Confirming
        // that dialog once the network is back sends it, and ElementsAre allows exactly one call.
        ThePhone().isOnline = false;
        operation();
        RunRequests();
        EXPECT_THAT(TakeCalls(method), IsEmpty());

        ThePhone().isOnline = true;
        ConfirmErrorDialog();
        // ShowDialog reports to a callback of its own, the other methods to the JSON one.
        arguments.insert(arguments.end(),
                         {"ModuleBuilder", method == "ShowDialog" ? "VaneDialogCallback" : "VaneJSONCallback"});
        EXPECT_THAT(TakeCalls(method), ElementsAre(arguments));
    }
}

TEST_F(VaneManagerTest, AGuestIsTheSameInTheNextRunUntilThePlatformForgets) {
    Ask(VaneManager::GuestCreate);
    const std::string guest = std::to_string(PlayerInfo::guest_uid);
    EXPECT_GT(PlayerInfo::guest_uid, SocialInfo::GUEST_START_UID);
    EXPECT_EQ(Stored("last_uid"), guest);
    EXPECT_EQ(Stored("last_sessionkey"), "guest");
    EXPECT_EQ(Stored("last_vid"), std::to_string(DeviceInfo::vid));

    // The module has to be built again after a restart. GuestAuth then arrives at the same uid, so
    // the guest's number has outlived the run.
    Restart();
    Build(ModuleBuilder::VANE);
    Step();
    Ask(VaneManager::GuestAuth);
    EXPECT_TRUE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(PlayerInfo::socialInfo.id, "G" + guest);
    EXPECT_EQ(PlayerInfo::socialInfo.country_code, "US");

    // With its guests gone, the platform no longer knows the stored uid. GuestAuth must then end
    // with a new guest, whose uid replaces the old one in guest_uid.
    ThePhone().memory.guests.clear();
    Ask(VaneManager::GuestAuth);
    EXPECT_NE(Stored("guest_uid"), guest);
    EXPECT_EQ(Stored("guest_uid"), std::to_string(PlayerInfo::socialInfo.uid));
}

TEST_F(VaneManagerTest, AMemberLogsInOnceAndKeepsTheFirstDeviceId) {
    PlayerInfo::isGuestPlay = true;
    // A vid that is already known must survive the login: last_vid is still 42 at the end.
    DeviceInfo::vid = 42;
    // The answer to auth comes twice, but the second one must not start another login: user/me may
    // be asked for just once.
    ThePhone().BreakNext("auth", Mishap::Twice);
    Ask(VaneManager::Auth);

    EXPECT_THAT(TakeCalls("AsyncRequest"), ElementsAre(Contains(AndroidValue("user/me"))));
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(PlayerInfo::socialInfo.username, "Wanderer");
    EXPECT_EQ(Stored("last_uid"), "7000001");
    EXPECT_EQ(Stored("last_sessionkey"), DeviceInfo::sessionkey);
    EXPECT_EQ(Stored("last_vid"), "42");
}

TEST_F(VaneManagerTest, RubbishChangesNothingAndKeepsItsSecrets) {
    StoredPreferences::SetString("guest_uid", "9");
    PlayerInfo::guest_uid = 9;
    PlayerInfo::candidate_uid = 7;
    // The calls are accepted with 0 and left for the test to answer, so the requests are open
    // while the texts arrive. Otherwise a text could be dropped as unasked, and its contents would
    // not be tested.
    for (const char* method : {"Auth", "AsyncRequest", "GuestBind"}) PhoneScript().Answer(method, 0);
    for (const auto operation : {VaneManager::DeviceRegistered, VaneManager::Auth, VaneManager::GuestAuth,
                                 VaneManager::GuestCreate, VaneManager::GuestBind})
        operation();

    // Between them the texts cover what can be wrong: no JSON, no object, a text cut off, an
    // error_code that is absent or no number, a uid that is no number, a missing or unusable
    // field, an unknown type, and an answer nobody asked for, such as logout.
    for (const char* text : {
             "",
             "SECRET",
             R"(["SECRET"])",
             R"({"type":"auth","error_code":0,"uid":"7","sessionkey":"SECRET)",
             R"({"type":"auth","uid":"7","sessionkey":"SECRET"})",
             R"({"type":"auth","error_code":"none","uid":"7","sessionkey":"SECRET"})",
             R"({"type":"auth","error_code":0,"uid":"seven","sessionkey":"SECRET"})",
             R"({"type":"auth","error_code":0,"uid":"7"})",
             R"({"type":"SECRET","error_code":0})",
             R"({"type":"guest/auth","error_code":0})",
             R"({"type":"guest/auth","error_code":0,"is_auth":"perhaps"})",
             R"({"type":"device/registered","error_code":0,"is_registered":null})",
             R"({"type":"guest/create","error_code":0,"did":"5"})",
             R"({"type":"guest/bind","error_code":0,"sessionkey":"SECRET"})",
             R"({"type":"guest/acquire_uid","error_code":0,"uid":"8"})",
             R"({"type":"logout","error_code":0})",
         }) {
        // Each of the two callbacks must write exactly one line about the text, hence two more
        // lines a round.
        const size_t lines = Logged().size();
        Receive("VaneJSONCallback", text);
        Receive("VaneDialogCallback", text);
        EXPECT_EQ(Logged().size(), lines + 2) << text;
    }
    // The text itself would be a valid login. It must have no effect because no object of that
    // name receives messages.
    Android::SendMessage("Nobody", "VaneJSONCallback",
                         R"({"type":"auth","error_code":0,"uid":"7","sessionkey":"SECRET"})");
    Step();
    // A line about a rejected text may not quote it, since the text can hold a session key.
    EXPECT_THAT(Logged(), Each(Not(HasSubstr("SECRET"))));
    EXPECT_EQ(Stored("guest_uid"), "9");
    EXPECT_EQ(Stored("last_uid"), "none");
    EXPECT_EQ(PlayerInfo::candidate_uid, 7);
    EXPECT_FALSE(SceneLoadState::IsLoading());

    Receive("VaneJSONCallback", R"({"type":"auth","error_code":0,"uid":"7","sessionkey":"key"})");
    EXPECT_EQ(Stored("last_uid"), "7") << "the true answer still counts";
}

struct FailureCase {
    // A plain function pointer, which takes static methods and lambdas without captures.
    void (*operation)();
    // The type of the answer that is to fail; FailNext finds it by this.
    const char* type;
    int32_t code;
    std::string words;  // None after what the player has done.
    // True if one step after the call a scene is loading and the session id is empty.
    bool leavesAtOnce;  // For the title.
};

class VaneFailureTest : public VaneManagerTest, public WithParamInterface<FailureCase> {};

// The failure is prepared before the operation runs, or the normal answer could come first. Some
// failures start loading at once, so the words are looked for after loading is over.
TEST_P(VaneFailureTest, TellsThePlayerAndKeepsTheAccount) {
    const FailureCase& failure = GetParam();
    StoredPreferences::SetString("guest_uid", "9");
    PlayerInfo::guest_uid = 9;
    PlayerInfo::candidate_uid = 7;
    ThePhone().FailNext(failure.type, failure.code);
    failure.operation();
    Step();
    EXPECT_EQ(SceneLoadState::IsLoading(), failure.leavesAtOnce);
    EXPECT_EQ(QFNetwork::server_sid.empty(), failure.leavesAtOnce);

    ASSERT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
    Step();
    // The words may stand in the error dialog or in the notice. With neither open, Notice gives an
    // empty string, which is what the cases without words expect.
    EXPECT_EQ(ErrorDialogText().value_or(Notice()), failure.words);
    EXPECT_EQ(Stored("guest_uid"), "9");
}

constexpr const char* kUnreachable = "There is no connection to the network. Please check it and try again.";
constexpr const char* kUnconfirmed = "Ambrel could not confirm who you are. Please log in again.";
constexpr const char* kNoLogin = "The login has failed.\nPlease try again.";
constexpr const char* kNotMoved = "Your guest progress could not be moved to your account.\nPlease try again.";

// In these cases 2001 gives no words and 2000 the unreachable text, whichever request fails. For
// 1100 the words depend on the request: a failed login for guest/auth, progress not moved for
// guest/acquire_uid and guest/bind. 1300 has the same words for auth and users, but only auth
// leaves for the title.
const FailureCase kFailures[] = {
    {VaneManager::DeviceRegistered, "device/registered", 1400, "Your device is denied.", false},
    {VaneManager::Auth, "auth", 2001, "", false},
    {VaneManager::Auth, "auth", 2000, kUnreachable, false},
    {VaneManager::Auth, "auth", 1300, kUnconfirmed, true},
    {VaneManager::GuestCreate, "guest/create", 1401, "You are denied user.", false},
    {VaneManager::GuestCreate, "guest/create", 2101, kNoLogin, true},
    {VaneManager::GuestAuth, "guest/auth", 2000, kUnreachable, false},
    {VaneManager::GuestAuth, "guest/auth", 1100, kNoLogin, true},
    {VaneManager::GuestAcquireUID, "guest/acquire_uid", 2001, "", false},
    {VaneManager::GuestAcquireUID, "guest/acquire_uid", 1100, kNotMoved, true},
    {VaneManager::GuestBind, "guest/bind", 1100, kNotMoved, true},
    {[] { VaneManager::Users({1}, 0, 0); }, "users", 1300, kUnconfirmed, false},
    {VaneManager::FBInvitation, "social/invite_dialog", 3000, "Facebook could not confirm who you are.", false},
};
INSTANTIATE_TEST_SUITE_P(Codes, VaneFailureTest, ValuesIn(kFailures));

// The answer to the first logout is held back while the sequence is reset and a name is set, as in
// a next session. When it arrives after that, the name must stay. The second logout is answered in
// time and does clear it.
TEST_F(VaneManagerTest, ALateAnswerToTheLogoutDoesNotEndTheNextSession) {
    ThePhone().BreakNext("logout", Mishap::Late);
    VaneManager::Logout();
    Game::Logout_Seq = Game::LOGOUT_SEQ_NULL;
    PlayerInfo::username = "Wren";
    ThePhone().DeliverLateAnswers();
    Step();
    EXPECT_EQ(PlayerInfo::username, "Wren");

    VaneManager::Logout();
    Step();
    EXPECT_EQ(PlayerInfo::username, "");
    EXPECT_TRUE(SceneLoadState::IsLoading());
}

TEST_F(VaneManagerTest, ADialogLocksTheChatUntilItClosesAndThenRenewsTheProfile) {
    Game::isFirstLoading = false;
    ThePhone().memory.isMember = true;
    const std::pair<void (*)(), bool> dialogs[] = {{VaneManager::VaneHome, false},
                                                   {VaneManager::ChangeProfilePicture, true},
                                                   {VaneManager::FacebookLogin, true},
                                                   {VaneManager::OneOnOneInquiry, false}};
    for (const auto& [open, renewsProfile] : dialogs) {
        PlayerInfo::socialInfo.id = "old";
        open();
        // Looked at before any step, so opening the dialog must set the lock itself and not wait
        // for an answer.
        EXPECT_TRUE(GameUI::TopChattingButtonLock);
        Step(3);
        EXPECT_FALSE(GameUI::TopChattingButtonLock);
        EXPECT_EQ(PlayerInfo::socialInfo.id, renewsProfile ? "wanderer" : "old");
    }
}

TEST_F(VaneManagerTest, EachRequestForTheProfileGetsItsOwnAnswer) {
    Game::isFirstLoading = false;
    PhoneScript().Answer("AsyncRequest", 0);
    VaneManager::UserMe();
    VaneManager::UserMe();
    // Two requests are open, so two answers are taken in order and the third is dropped. An id of
    // "first" would mean that one answer had served both requests, "unasked" that nobody counts
    // them.
    for (const std::string id : {"first", "second", "unasked"})
        Receive("VaneJSONCallback", R"({"type":"user/me","error_code":0,"id":")" + id + R"("})");
    EXPECT_EQ(PlayerInfo::socialInfo.id, "second");
}

TEST_F(VaneManagerTest, ARefusedCallLeavesNothingLocked) {
    for (const char* method : {"ShowDialog", "SocialRequest"})
        PhoneScript().Answer(method, static_cast<int32_t>(ErrorCode::NOTSUP));
    // A refused call cannot be counted on to bring a callback that undoes a lock. The refusal
    // itself must therefore release both, the input and the chat button.
    GameUI::LockInput();
    VaneManager::GetFBAppScopeID();
    VaneManager::VaneHome();
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_FALSE(GameUI::TopChattingButtonLock);
}

TEST_F(VaneManagerTest, KeepsOtherPlayersProfiles) {
    QFSocial::Instance().bNeedRefreshFriendsThumbnail = true;
    Receive("VaneJSONCallback",
            R"({"type":"users","error_code":0,"user_list":[{"uid":"11","picture":"https://p/11"}]})");
    Receive("VaneJSONCallback",
            R"({"type":"friends/game","error_code":0,"friend_list":[{"uid":"12","name":"Ash"},{"uid":"0"}]})");

    // Both answers land in the same map, with the uid turned from text into a number. The friend
    // with uid 0 is not kept.
    EXPECT_THAT(AmbrelUserDB::Instance().usersDB, ElementsAre(Pair(11, Field(&SocialInfo::avatar_url, "https://p/11")),
                                                              Pair(12, Field(&SocialInfo::username, "Ash"))));
    EXPECT_FALSE(QFSocial::Instance().bNeedRefreshFriendsThumbnail);
}

TEST_F(VaneManagerTest, ReportsInvitationsAndLearnsTheInviter) {
    // An invitation without receivers is not reported, so the two answers lead to a single
    // request.
    for (const std::string receivers : {"[]", R"(["4","5"])"})
        Receive("VaneJSONCallback", R"({"type":"social/invite_dialog","error_code":0,"receivers":)" + receivers + "}");
    RunRequests();
    const auto sent = server.TakeSeen();
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(sent[0].Data().Print(), R"({"media_id":4,"media_guest_uid_list":["4","5"]})");

    PlayerInfo::fbRewardInfo = std::make_shared<FBRewardInfo>();
    // An empty list and an id that is not a number both leave lastest_invited_appscope_id at 0,
    // and then the callback must have run. With 31 the id is kept and the callback does not run
    // here.
    for (const std::string data : {"[]", R"([{"from":{"id":"nobody"}}])", R"([{"from":{"id":"31"}}])"}) {
        bool isOver = false;
        QFSocial::Instance().FBRewardCallback = [&] { isOver = true; };
        Receive("VaneJSONCallback", R"({"type":"social/received_invite","error_code":0,"data":)" + data + "}");
        EXPECT_EQ(isOver, PlayerInfo::fbRewardInfo->lastest_invited_appscope_id == 0) << data;
    }
    EXPECT_EQ(PlayerInfo::fbRewardInfo->lastest_invited_appscope_id, 31);
}

}  // namespace
}  // namespace gh
