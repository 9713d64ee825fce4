/*
 * Starts the client as a player would and checks what the first minutes show, send, store and log.
 * Most tests go from the splash to the title and on to the village, then start again or log out to
 * see what is kept. The others damage a file or a setting before the first frame, since the client
 * reads them while starting.
 */
#include "app/startup/StartClient.h"

#include <sys/socket.h>

#include "app/startup/IntroManager.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/base/Folders.h"
#include "engine/device/Application.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "features/heroes/UnitManager.h"
#include "net/QFNetwork.h"
#include "net/QFSecManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "standin/StandInAccounts.h"
#include "support/Blemishes.h"
#include "support/DiskWaits.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;
using StartClientTest = StartupTest;

// Other users of the machine could play with the player's heroes.
bool IsOpenToOthers() {
    // Tries descriptors 0 to 1023. For one that is closed or no socket getsockopt fails and it is
    // passed over; a listening socket answers with a value other than zero.
    for (int file = 0; file < 1024; ++file) {
        int listens = 0;
        socklen_t size = sizeof listens;
        if (getsockopt(file, SOL_SOCKET, SO_ACCEPTCONN, &listens, &size) == 0 && listens) return true;
    }
    return false;
}

TEST_F(StartClientTest, LeadsANewGuestFromTheSplashToTheVillage) {
    // Stops a tenth of a second before the splash ends, when nothing may have been sent yet.
    RunFor(IntroManager::kSplashSeconds - 0.1);
    EXPECT_THAT(ScreenTexts(), ElementsAre("Quillfen"));
    EXPECT_THAT(TakeSentApis(), IsEmpty());

    // Resets the count, so that only the waits on the way to the title are measured.
    TakeDiskWaits();
    RunToTitle();
    EXPECT_LT(TakeDiskWaits(), 20) << "for what the content server gives again";
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqCheckCountry", "QFReqCombineVersion"));
    EXPECT_THAT(Blemishes(), IsEmpty());

    TouchAndRunToVillage();
    EXPECT_TRUE(PlayerInfo::isGuestPlay);
    EXPECT_EQ(UserStat::MyStat().Userid, StandInAccounts::kFirstUserId);
    EXPECT_EQ(UserStat::MyStat().Level(), 1);
    EXPECT_TRUE(UnitManager::IsExist(PlayerInfo::represent_unit_id, UserStat::MyStat().Userid));
    EXPECT_THAT(Game::RSC().unit->dic.At(10001).field_name, AllOf(Not(IsEmpty()), Ne("10001")));
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_FALSE(IsOpenToOthers());
    // Neither the session id nor the key may turn up in a line of the log.
    EXPECT_THAT(Logged(), Each(Not(AnyOf(HasSubstr(QFNetwork::server_sid), HasSubstr(QFSecManager::aes_key)))));
}

TEST_F(StartClientTest, ASecondStartFetchesNoFileAgainAndLogsTheSameGuestIn) {
    // Another account takes the first user id, so the guest gets the one after it and cannot be
    // mistaken for a default.
    servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.LogIn("global", 7, 0); });
    RunToTitle();
    TouchAndRunToVillage();
    const int64_t guest = PlayerInfo::guest_uid;

    Restart();
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_EQ(PlayerInfo::guest_uid, guest);
    EXPECT_EQ(UserStat::MyStat().Userid, StandInAccounts::kFirstUserId + 1);
    EXPECT_THAT(servers->content.TakeAsked(), IsEmpty());
}

TEST_F(StartClientTest, ALogoutLeadsBackInWithoutAnyDownload) {
    RunToTitle();
    TouchAndRunToVillage();
    // Forgets the downloads of the first start, so that only those after a logout would show.
    servers->content.TakeAsked();

    Game::LogoutSeq(false, false);
    RunToTitle();
    TouchAndRunToVillage();

    Game::LogoutSeq(true, false);
    // No touch here: after this kind of logout the client logs in by itself. That makes three
    // logins, one at the start and one after each logout.
    RunToVillage();
    EXPECT_FALSE(Game::IsAutoLogin);
    EXPECT_THAT(TakeSentApis(), Contains("QFReqLogin").Times(3));
    EXPECT_THAT(servers->content.TakeAsked(), IsEmpty());
}

TEST_F(StartClientTest, StartsWithoutVersionBitsThatCannotBeRead) {
    // A folder under the file's name exists but cannot be read as a file.
    std::filesystem::create_directory(Folders::Get().data / "GhBC.dat");
    RunToTitle();
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("GhBC.dat")));
}

TEST_F(StartClientTest, TellsThatTheSavedLoginIsLost) {
    // The loss must be told, yet the player can still come in afterwards.
    Files::WriteText(Folders::Get().data / "preferences.dat", "rubbish");
    RunToTitle();
    RunFor(1);
    EXPECT_THAT(ScreenTexts(), Contains(HasSubstr("saved on this device is damaged")));
    TouchAndRunToVillage();
}

TEST_F(StartClientTest, EndsWithAMessageWhenTheKeysAreMissing) {
    Settings::Set("keys", "nowhere");
    // A single frame is enough: without keys the client asks to quit at once.
    Step();
    EXPECT_TRUE(Application::IsQuitRequested());
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("cannot start")));
}

}  // namespace
}  // namespace gh
