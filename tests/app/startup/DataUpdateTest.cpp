/*
 * Runs the client against a content server and looks at three things: what it asks that server
 * for, what then lies on the device, and which dialog the player gets. The server's list of asked
 * names is the main witness; CheckAgain empties it, returns to the title and answers only what
 * this check fetched. Static data, the content list and one bundle stand for the kinds of files.
 * Mishaps, full disks, odd lists and scripted phone answers are set up before the step that should
 * meet them.
 */
#include "app/startup/DataUpdate.h"

#include <chrono>
#include <filesystem>

#include "app/startup/ContentList.h"
#include "app/startup/DeviceFilePathManager.h"
#include "data/GameCachePath.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Folders.h"
#include "engine/device/Application.h"
#include "engine/io/Files.h"
#include "engine/io/HttpRequest.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/scene/Frame.h"
#include "net/QFNetwork.h"
#include "standin/StandInRelease.h"
#include "support/HttpServer.h"
#include "support/NearlyFullDisk.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using namespace testing;
using Mishap = StandInContentServer::Mishap;

const std::string kData(StandInContentServer::kStaticData), kList(ContentList::kNameOnServer), kBundle = "texts.bundle";

class DataUpdateTest : public StartupTest {
protected:
    // The static data has a path of its own; all other names lie in the content folder, which is
    // settled anew on each call and so may move during a test.
    static std::filesystem::path Stored(const std::string& name) {
        if (name == kData) return GameCachePath::GameCachePath_RSCData();
        return DeviceFilePathManager::SettleContentFolder() / name;
    }

    // Comes to the title anew, and answers what that has fetched.
    std::vector<std::string> CheckAgain() {
        // Empties the record of earlier fetches, or they would count for this check.
        servers->content.TakeAsked();
        Game::GoToTitle();
        RunToTitle();
        return servers->content.TakeAsked();
    }
};

class BrokenDownloadTest : public DataUpdateTest, public WithParamInterface<Mishap> {};

TEST_P(BrokenDownloadTest, IsFetchedAgainAndThenToldAndReported) {
    // Three broken answers per file are used up by the time its dialog shows, so the tap on "Try
    // again" gets a whole file and the next dialog belongs to the next file. This also fixes the
    // order: data, list, bundle.
    for (const std::string& file : {kData, kList, kBundle}) servers->content.BreakNext(file, GetParam(), 3);

    for (const std::string& file : {kData, kList, kBundle}) {
        EXPECT_THAT(RunToDialog(), HasSubstr("download has failed")) << file;
        // A broken download must leave nothing at the final place, where a later start would take
        // it for the file.
        EXPECT_FALSE(Files::Exists(Stored(file))) << file;
        // The report has to be the latest request that the game server has seen when the dialog is
        // up.
        const auto report = servers->game.Seen().back();
        EXPECT_EQ(report.Data()["type"].StrOr(""), "CDN_DOWNLOAD_FAILED");
        EXPECT_EQ(report.Data()["content"]["file"].Str(), file);
        Tap("Try again");
    }
    RunToTitle();
    EXPECT_TRUE(Game::hasNickProhibitedWord("admin"));
}

INSTANTIATE_TEST_SUITE_P(, BrokenDownloadTest, Values(Mishap::Truncate, Mishap::Corrupt, Mishap::Stall, Mishap::Fail));

TEST_F(DataUpdateTest, FetchesJustWhatIsDamagedOnTheDevice) {
    RunToTitle();
    for (const std::string& file : {kData, kBundle}) {
        const Bytes whole = *Files::Read(Stored(file));
        Bytes changed = whole;
        // One flipped bit keeps the size, so only a check of the content can find it; the half and
        // the empty file differ in size too.
        changed.back() ^= 1;
        for (const Bytes& damaged : {changed, Bytes(whole.begin(), whole.begin() + whole.size() / 2), Bytes()}) {
            Files::Write(Stored(file), damaged);
            // Just the one name: the list is not fetched again for the sake of a damaged bundle.
            EXPECT_THAT(CheckAgain(), ElementsAre(file));
            EXPECT_EQ(Files::Read(Stored(file)), whole);
        }
    }
    // With the stored list unreadable the list alone is fetched, and the bundles on the device are
    // still accepted.
    Files::WriteText(Stored(".list"), "rubbish");
    // Of the files that no list names, the one ending in ".bundle" is cleared away and the other
    // is left alone.
    for (const char* stray : {"outdated.bundle", "letter.txt"}) Files::WriteText(Stored(stray), "words");
    EXPECT_THAT(CheckAgain(), ElementsAre(kList));
    EXPECT_FALSE(Files::Exists(Stored("outdated.bundle")));
    EXPECT_TRUE(Files::Exists(Stored("letter.txt")));
}

TEST_F(DataUpdateTest, ClearsAwayWhatStandsInThePlaceOfADownload) {
    // An ordinary file where the content folder has to be created, written before the first start.
    Files::WriteText(Folders::Get().data / "Contents", "no folder");
    RunToTitle();
    for (const auto& file : {kData, kBundle, std::string(".list")}) {
        Files::Delete(Stored(file));
        // The folder has a folder inside, so removing it as if it were empty would fail.
        std::filesystem::create_directories(Stored(file) / "no file");
        EXPECT_THAT(CheckAgain(), SizeIs(1));
        EXPECT_TRUE(Files::Exists(Stored(file))) << file;
    }
}

TEST_F(DataUpdateTest, AFullDiskKeepsNobodyOutWhoHasAllFiles) {
    RunToTitle();
    TouchAndRunToVillage();
    Restart();
    {
        // The disk is full only inside this block; its end gives the room back.
        const NearlyFullDisk disk(0);
        RunToTitle();
        TouchAndRunToVillage();
    }
    // Also holds if nothing was reported; it only rules out errors of another sort.
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("cannot write")));
}

TEST_F(DataUpdateTest, ANewGuestWhoseIdCannotBeSavedIsToldAndNotLetIn) {
    RunToTitle();
    {
        const NearlyFullDisk disk(0);
        Tap(kTouch);
        EXPECT_THAT(RunToDialog(), HasSubstr("guest account could not be saved"));
    }
    // The room is back, so after "OK" the same guest can be saved and let in.
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("cannot write")));
    // The login must not be sent before the id is stored, or the next start could not find the
    // account again.
    EXPECT_THAT(TakeSentApis(), Not(Contains("QFReqLogin")));
    Tap("OK");
    TouchAndRunToVillage();
}

TEST_F(DataUpdateTest, FollowsTheAnnouncedVersionUpAndDown) {
    RunToTitle();
    // Going back to 57 counts as a change like any other, and 58 is fetched a second time after
    // it, so a check for "newer than mine" would fail here.
    for (const int32_t version : {58, 57, 58}) {
        servers->content.PublishStaticData(version);
        servers->AnnounceRelease();
        EXPECT_THAT(CheckAgain(), ElementsAre(kData));
        EXPECT_EQ(Game::RSC().version, version);
    }
}

TEST_F(DataUpdateTest, FetchesJustTheBundlesThatHaveChanged) {
    RunToTitle();
    // Without a change not even the list is asked for.
    EXPECT_THAT(CheckAgain(), IsEmpty());
    servers->content.PublishBundle(kBundle, ToBytes("new words"));
    EXPECT_THAT(CheckAgain(), ElementsAre(kList, kBundle));
    EXPECT_THAT(CheckAgain(), IsEmpty());
}

TEST_F(DataUpdateTest, RefusesAListThatIsEmptyOrLeavesTheContentFolder) {
    // Each list is enciphered and deciphered with the same key, so a refusal comes from the name:
    // nothing, a path upwards, an absolute path, either kind of slash, the name of the stored list
    // itself, or a tab.
    for (const char* name : {"", "..", "../GhCD.dat", "/etc/passwd", "a/b", "a\\b", ".list", "a\tb"}) {
        ContentList list;
        list.files.Add(name, {});
        EXPECT_FALSE(ContentList::Decipher(list.Encipher("key"), "key")) << name;
    }

    EXPECT_FALSE(ContentList::Decipher(ContentList().Encipher("key"), "key")) << "without a bundle";
    // Just outside both ends of the range: below zero and one above the largest allowed size.
    for (const int64_t size : {int64_t{-1}, ContentList::kLargestBundle + 1}) {
        ContentList list;
        list.files.Add(kBundle, {size});
        EXPECT_FALSE(ContentList::Decipher(list.Encipher("key"), "key")) << size;
    }

    servers->content.PublishBundle("../escaped", ToBytes("x"));
    RunToDialog();
    // The list arrives as published but is refused, so it is asked for once more before the
    // dialog; no bundle is requested on its word.
    EXPECT_THAT(servers->content.TakeAsked(), ElementsAre(kData, kList, kList));
    Tap("Quit");
    RunFor(1);
    EXPECT_TRUE(Application::IsQuitRequested());
    EXPECT_THAT(servers->content.TakeAsked(), IsEmpty());
}

TEST_F(DataUpdateTest, BearsBundlesThatAreListedRightlyAndHoldRubbish) {
    // The list describes these bytes correctly, so the download check passes and the trouble only
    // shows when the bundle is opened.
    servers->content.PublishBundle("prefabs.rune.bundle", ToBytes("rubbish"));
    servers->content.PublishBundle(kBundle, {});
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_THAT(TakeErrors(), Contains(HasSubstr("no bundle")));
}

TEST_F(DataUpdateTest, TakesNothingOverAConnectionThatItCannotTrust) {
    // Reaching this handler is the failure: the client has to give up before it sends a request.
    const auto answer = [](const HttpCall&) {
        ADD_FAILURE() << "it was asked";
        return HttpAnswer();
    };
    // One server speaks without encryption, the other is an HTTPS server unknown to the client.
    const HttpServer plain(answer), stranger(answer, HttpServer::Scheme::Https);
    // Each frame first waits, for up to 20 seconds, until no request is under way, so that the
    // frames do not run ahead of the network.
    AddFrameHook(FramePhase::Begin, [] { Http::WaitUntilIdle(std::chrono::seconds(20)); });
    for (const std::string& address : {plain.Address(), stranger.Address()}) {
        servers->game.WithState<StandInRelease>([&](StandInRelease& release) { release.staticDataAddress = address; });
        // In the second round the dialog of the first is still up and has to be answered before
        // the new address is tried.
        if (Game::IsStarted()) Tap("Try again");
        EXPECT_THAT(RunToDialog(), HasSubstr("download has failed"));
    }
}

TEST_F(DataUpdateTest, AsksBeforeItUsesRoomThatIsLackingOrAMobileConnection) {
    auto& phone = ScriptedPhone::Install(servers->phone);
    phone.Answer("GetMemoryCapacity", int64_t{10});
    phone.Answer("checkNetworkState", static_cast<int32_t>(NETWORK_STATE::CELLULAR_3G));
    EXPECT_THAT(RunToDialog(), HasSubstr("not enough room"));

    phone.Answer("GetMemoryCapacity", int64_t{1} << 30);
    Tap("Try again");
    EXPECT_THAT(RunToDialog(), HasSubstr("mobile connection"));
    // Data and list may be fetched without asking; the bundle has to wait for "Download".
    EXPECT_THAT(servers->content.TakeAsked(), Not(Contains(kBundle)));
    Tap("Download");
    RunToTitle();
}

TEST_F(DataUpdateTest, TellsOfAFileThatCannotBeWritten) {
    {
        const NearlyFullDisk disk(8192);
        EXPECT_THAT(RunToDialog(), HasSubstr("not enough room"));
    }
    const std::filesystem::path content = Folders::Get().data / "Contents";
    // A link to nowhere occupies the name but cannot be written through, which gives a message
    // other than that of lacking room.
    std::filesystem::create_symlink("a card that is gone", content);
    Tap("Try again");
    EXPECT_THAT(RunToDialog(), HasSubstr("could not be saved"));
    // Removes the link itself, after which the folder can be created.
    std::filesystem::remove(content);
    Tap("Try again");
    RunToTitle();
}

TEST_F(DataUpdateTest, KeepsTheContentOnTheLargerStorageWhileThatIsThere) {
    const std::string card = Folders::Get().data / "card";
    auto& phone = ScriptedPhone::Install(servers->phone);
    phone.Answer("GetExternalMemoryPath", card);
    phone.On("GetMemoryCapacity", [card](const AndroidCall& call) {
        // The card reports 2^31 and any other path 2^30, so the card is chosen as the larger.
        return int64_t{1} << (call.Argument<std::string>(0) == card ? 31 : 30);
    });
    RunToTitle();
    EXPECT_TRUE(Files::Exists(card + "/Contents/" + kBundle));

    // The card is no longer offered: the content settles in the internal folder, where the bundles
    // are not yet present and are fetched again.
    phone.Answer("GetExternalMemoryPath", std::string());
    EXPECT_THAT(CheckAgain(), Contains(kBundle));
    EXPECT_TRUE(Files::Exists(DeviceFilePathManager::internalPath() + "/Contents/" + kBundle));
}

}  // namespace
}  // namespace gh
