#include <filesystem>

#include "app/startup/TitleState.h"
#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "engine/io/StoredPreferences.h"
#include "net/QFServerManager.h"
#include "platform/DeviceInfo.h"
#include "platform/LoginKeys.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "standin/player/Player.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using namespace testing;

// The account platform's answers on the real title.
using AccountLoginTest = StartupTest;

TEST_F(AccountLoginTest, AMembersSessionKeyIsInNoLogAndNoFileInTheClear) {
    // Has to be set before the title runs, since the login there decides whether a guest or a
    // member plays.
    servers->phone->memory.isMember = true;
    RunToTitle();
    TouchAndRunToVillage();

    const std::string key = DeviceInfo::sessionkey;
    // An empty key would be found in any text, so the searches below mean something only once a
    // real one is there.
    ASSERT_THAT(key, HasSubstr("session"));
    EXPECT_THAT(Logged(), Each(Not(HasSubstr(key))));
    // Directories are listed as well; the && keeps them from being read as text.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Get().data))
        EXPECT_FALSE(entry.is_regular_file() && Files::ReadText(entry)->find(key) != key.npos) << entry;
}

TEST_F(AccountLoginTest, AGuestWhoJoinsKeepsTheGameAndTheNextGuestDoesNotOverwriteIt) {
    RunToTitle();
    TouchAndRunToVillage();
    const int64_t game = UserStat::MyStat().Userid;
    VaneManager::GuestAcquireUID();
    // Joining leads back to the title, so the village has to be entered again before the id can be
    // compared.
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    RunToVillage();
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(UserStat::MyStat().Userid, game);

    Restart();
    // The phone has now forgotten the member, so a new guest plays and tries to join the same
    // account. The check is sent, but no registration may follow, as it would put the new game in
    // place of the first.
    servers->phone->memory.isMember = false;
    RunToTitle();
    TouchAndRunToVillage();
    VaneManager::GuestAcquireUID();
    RunFor(1);
    EXPECT_THAT(TakeSentApis(), AllOf(Contains("QFReqVanePRZCheck"), Not(Contains("QFReqVanePRZRegist"))));
}

TEST_F(AccountLoginTest, AGuestWhoseGameEndsBeforeItHearsOfTheJoiningGoesOnAndJoinsAgain) {
    RunToTitle();
    TouchAndRunToVillage();
    const int64_t game = UserStat::MyStat().Userid;
    // The binding fails once, after which the wait below ends as soon as the promotion state is
    // stored.
    servers->phone->FailNext("guest/bind", 1);
    VaneManager::GuestAcquireUID();
    ASSERT_TRUE(RunUntil([] { return StoredPreferences::HasKey(LoginKeys::kPromotionState); }));

    // Without the stored key the next start knows nothing of the joining that was begun, so the
    // player is still a guest, with the same game.
    Restart([] { StoredPreferences::DeleteKey(LoginKeys::kPromotionState); });
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_TRUE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(UserStat::MyStat().Userid, game);

    VaneManager::GuestAcquireUID();
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    RunToVillage();
    EXPECT_FALSE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(UserStat::MyStat().Userid, game);
    // The guest set out to join twice, yet the mailbox must hold the reward once.
    servers->game.WithPlayer([](StandIn::Player& player) {
        EXPECT_EQ(std::ranges::count(player.Of<StandIn::Mailbox>().letters, PostMessage::AmbrelPRZReward,
                                     &StandIn::Letter::kind),
                  1);
    });
}

TEST_F(AccountLoginTest, InChinaEveryWayOfANewGuestLeadsToTheMembersLogin) {
    RunToTitle();
    QFServerManager::CountryCode = COUNTRY_TYPE::CHINA;
    for (const bool guestIsMade : {true, false}) {
        SCOPED_TRACE(guestIsMade);
        TakeSentApis();
        // Both ways are tried, with the guest made and with its making refused; the login fails in
        // either case.
        if (!guestIsMade) servers->phone->FailNext("guest/create", 2101);
        servers->phone->FailNext("auth", 2001);
        VaneManager::GuestCreate();
        // Waits for the old title to go, so that RunToTitle below does not start from one that can
        // still be touched.
        ASSERT_TRUE(RunUntil([] { return !CanTap(kTouch); }));

        RunToTitle();
        EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqVaneGuestExistCheck"));
        EXPECT_EQ(PlayerInfo::guest_uid, 0) << "a closed login leaves no guest to play with";
    }
}

}  // namespace
}  // namespace gh
