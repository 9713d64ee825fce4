/*
 * Checks the two enciphered preference files, one with a record for each nickname and one for the
 * device, over logins, restarts, damage and failing disks. Load makes an account's record the
 * current one, and many setters on that record save at once. Restart drops what is in memory, so
 * values read after it come from disk. The later tests guard one rule from several sides: stored
 * accounts must not be lost because a read or a write went wrong.
 */
#include "player/UserDataManager.h"

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>

#include "core/JSONPrefsObject.h"
#include "data/GameCachePath.h"
#include "engine/io/Files.h"
#include "net/QFSecManager.h"
#include "player/ShowOnTodayController.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "support/EngineTest.h"
#include "support/NearlyFullDisk.h"

namespace gh {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;

class UserDataManagerTest : public EngineTest {
protected:
    // Load alone writes nothing that the tests rely on. Setting the time is what saves and puts
    // the account into the file, so a test that must avoid a save calls Load directly. The time
    // also decides which account is dropped first when there are too many.
    static UserData& LogIn(std::string_view nickname, int64_t time = 1) {
        UserDataManager::Load(nickname);
        UserDataManager::CurrentUserData()->lastConnectTime.Set(time);
        return *UserDataManager::CurrentUserData();
    }

    // Reads the file through an object of its own, so the answer is what was written and not what
    // the manager holds in memory. The names come in the order of the file.
    std::vector<std::string> StoredAccounts() const {
        JSONPrefsObject file(accountFile);
        file.loadSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        return file.Keys();
    }

    const fs::path accountFile = GameCachePath::GameCachePath_UserData();
    const fs::path deviceFile = GameCachePath::GameCachePath_CommonData();
};

TEST_F(UserDataManagerTest, EachAccountAndTheDeviceKeepTheirPreferencesEnciphered) {
    EXPECT_FALSE(UserDataManager::CurrentUserData());
    UserDataManager::CommonData().chatLine.Set(3);
    // The value is itself JSON with escaped quotes and backslashes, so it is escaped once more
    // when stored. A missing step of escaping in either direction would alter it.
    LogIn("Wren").guild_virtual_battle_json.Set(R"({"deck":"a \"b\" \\"})");
    LogIn("Moss").battle_play_speed.Set(1);
    EXPECT_THAT(*Files::ReadText(accountFile), Not(testing::HasSubstr("Wren")));
    EXPECT_THAT(*Files::ReadText(deviceFile), Not(testing::HasSubstr("CHAT_LINE")));

    Restart();
    UserDataManager::Save();  // Before any login: the accounts that it has not read must stay.
    EXPECT_EQ(UserDataManager::CommonData().chatLine(), 3);
    EXPECT_EQ(LogIn("Moss").battle_play_speed(), 1);
    // 3 is the first value of a record. The 1 that was set for Moss must not have reached Wren.
    EXPECT_EQ(LogIn("Wren").battle_play_speed(), 3);
    EXPECT_EQ(LogIn("Wren").guild_virtual_battle_json(), R"({"deck":"a \"b\" \\"})");
}

TEST_F(UserDataManagerTest, OnlySomeChangesSaveAtOnce) {
    UserData& data = LogIn("Wren");
    // The order of the cases matters, since each starts from what the earlier ones left. Mode -1
    // and the toggles false, true, true, true are the first values, so setting them changes
    // nothing and does not save. Costume 5 is new once and then known. The sort order is saved
    // even when it is the same, and the friend's skill is not saved though it changes.
    const struct {
        std::string_view what;
        std::function<void()> change;
        bool saves;
    } cases[] = {
        {"the same sort order", [&] { data.card_equip_sort.Set(0); }, true},
        {"the same mode", [&] { data.currentNormalMode.Set(-1); }, false},
        {"another mode", [&] { data.currentNormalMode.Set(2); }, true},
        {"a friend's skill", [&] { data.enable_FriendSkill_Pet.Set(false); }, false},
        {"the sixth entry", [&] { data.SetShopSummonTapEntryCount(6); }, true},
        {"a later entry", [&] { data.SetShopSummonTapEntryCount(9); }, false},
        {"the same toggles", [&] { data.FitUnitsSaveValue(false, true, true, true); }, false},
        {"other toggles", [&] { data.FitUnitsSaveValue(false, true, true, false); }, true},
        {"a new costume", [&] { data.AddCheckCostumeRscId(5); }, true},
        {"a seen costume", [&] { data.AddCheckCostumeRscId(5); }, false},
        {"asking for a mark", [&] { data.showOnToday->GetByID(3); }, false},
        {"setting a mark", [&] { data.showOnToday->SetByID(3, 20000); }, true},
        {"a device's preference", [&] { UserDataManager::CommonData().chatDisplay.Set(true); }, false},
        {"deleting a stranger", [&] { UserDataManager::DeleteUserDataByNickname("Moss"); }, false},
    };
    for (const auto& [what, change, saves] : cases) {
        // With the file gone, its mere existence afterwards tells whether the change saved. The
        // accounts are still in memory, so a save can write the file again.
        Files::Delete(accountFile);
        change();
        EXPECT_EQ(Files::Exists(accountFile), saves) << what;
    }
    // The later entry, 9, was neither saved nor taken as it is.
    EXPECT_EQ(data.ShopSummonTapEntryCount(), 7);
}

TEST_F(UserDataManagerTest, TheNamelessRecordTakesTheNickname) {
    LogIn("Wren").arena_tab_index.Set(2);
    LogIn("Moss");
    // An empty nickname is stored under a fixed name of its own, seen in the list below.
    LogIn("").arena_tab_index.Set(3);
    EXPECT_THAT(StoredAccounts(), ElementsAre("Wren", "Moss", "QuillfenTutorialPlayer"));

    // The nameless record replaces the older one called Wren and goes to the end of the file. Tab
    // 3 came from the nameless record, where the replaced one had 2.
    UserDataManager::MoveUserDataByNickname("Wren");
    EXPECT_THAT(StoredAccounts(), ElementsAre("Moss", "Wren"));
    EXPECT_EQ(UserDataManager::CurrentUserData()->arena_tab_index(), 3);

    // The nameless record is used up by now, so Fern gets a fresh one with the first value, 1.
    UserDataManager::MoveUserDataByNickname("Fern");
    EXPECT_EQ(UserDataManager::CurrentUserData()->arena_tab_index(), 1);

    // Deleting the account that is logged in leaves no current record, so a Load must follow
    // before preferences are used again.
    UserDataManager::DeleteUserDataByNickname("Fern");
    EXPECT_FALSE(UserDataManager::CurrentUserData());
    EXPECT_THAT(StoredAccounts(), ElementsAre("Moss", "Wren"));
}

TEST_F(UserDataManagerTest, BeyondFiveAccountsTheLongestAwayGoesButNeverTheOnePlaying) {
    for (const auto& [name, time] :
         {std::pair{"A", 50}, {"B", 10}, {"C", 30}, {"D", 10}, {"E", 40}, {"F", 60}, {"G", 5}})
        LogIn(name, time);
    // One call drops at most one account. B and D share the oldest time, 10, and B goes first as
    // it was stored first. The second call drops D, and the third finds five and does nothing. G
    // has the lowest time, 5, but stays because it is logged in.
    UserDataManager::CheckUserDataCount();
    EXPECT_THAT(StoredAccounts(), ElementsAre("A", "C", "D", "E", "F", "G"));
    UserDataManager::CheckUserDataCount();
    UserDataManager::CheckUserDataCount();
    EXPECT_THAT(StoredAccounts(), ElementsAre("A", "C", "E", "F", "G"));
}

TEST_F(UserDataManagerTest, AFileThatIsNotUnderstoodIsKept) {
    // The first damage cannot be deciphered at all. The second deciphers well, but the record
    // inside lacks its closing brace.
    const std::function<void()> damages[] = {
        [&] { Files::WriteText(accountFile, "no cipher text"); },
        [&] {
            JSONPrefsObject file(accountFile);
            file.AddField("Wren", R"({"battle_play_speed":1)");
            file.saveSecurity(QFSecManager::FILES_KEY, QFSecManager::FILES_IV);
        },
    };
    LogIn("Wren");
    for (int copy = 1; const auto& damage : damages) {
        damage();
        const auto damaged = Files::Read(accountFile);
        Restart();
        EXPECT_EQ(LogIn("Wren").battle_play_speed(), 3);
        // The number goes up with each damaged file, so the second copy must not overwrite the
        // first. The bytes are compared to show that it is the very file that was put aside.
        EXPECT_EQ(Files::Read(accountFile.string() + ".unreadable" + std::to_string(copy++)), damaged);
        EXPECT_THAT(StoredAccounts(), ElementsAre("Wren"));
    }
}

TEST_F(UserDataManagerTest, AFileThatTheDiskWithholdsForAMomentIsNotReplaced) {
    LogIn("Wren");
    Restart();
    const fs::path away = accountFile.string() + ".away";
    fs::rename(accountFile, away);
    // A directory under the file's name makes reading fail although something is there. That is
    // neither a missing file nor a damaged one, and must not be taken for an empty start.
    fs::create_directory(accountFile);
    // Not LogIn, which would also save while the directory stands in the way.
    UserDataManager::Load("Moss");
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
    fs::remove(accountFile);
    fs::rename(away, accountFile);

    UserDataManager::CurrentUserData()->battle_play_speed.Set(1);
    // The file is back but has not been read, so the change is held in memory: writing now would
    // lose Wren. The next login reads the file and joins both, which is why Moss then has its
    // speed of 1 and both names are stored.
    EXPECT_THAT(StoredAccounts(), ElementsAre("Wren"));
    EXPECT_EQ(LogIn("Moss").battle_play_speed(), 1);
    EXPECT_THAT(StoredAccounts(), testing::UnorderedElementsAre("Wren", "Moss"));
}

TEST_F(UserDataManagerTest, AChangeThatAFullDiskRefusesHoldsAndGoesOutWithTheNextSave) {
    UserData& data = LogIn("Wren");
    const auto before = Files::Read(accountFile);
    {
        // The limit ends with this block, so the save further down finds room again.
        const NearlyFullDisk disk(100);
        data.battle_play_speed.Set(1);
    }
    EXPECT_THAT(TakeErrors(), Not(testing::IsEmpty()));
    // A refused save must leave the old file whole, byte for byte.
    EXPECT_EQ(Files::Read(accountFile), before);

    // Another field is set, and its save has to carry the refused change along.
    data.arena_tab_index.Set(2);
    Restart();
    EXPECT_EQ(LogIn("Wren").battle_play_speed(), 1);
}

// Counts up in both files for ever, and tells each number once it is saved.
[[noreturn]] void SaveUntilKilled(int report) {
    // Counting goes on from the value that was read, so the numbers keep rising from one killed
    // child to the next.
    for (int32_t count = UserDataManager::CommonData().chatLine() + 1;; ++count) {
        // Unsaved changes the value without a save of its own. The one save that the next line
        // starts has to bring both files up to date.
        UserDataManager::CommonData().chatLine.Unsaved() = count;
        UserDataManager::CurrentUserData()->last_stage_tutorial.Set(count);
        // Sent after the save has returned, so a number that the parent reads was already on disk.
        // _exit ends the child without running the cleanup of the test program that fork copied.
        if (write(report, &count, sizeof count) != sizeof count) _exit(1);
    }
}

TEST_F(UserDataManagerTest, BothFilesSurviveAKillAtAnyMomentOfASave) {
    using Clock = std::chrono::steady_clock;
    constexpr int kKills = 40;
    // Moss is not touched by the children, and the last line checks that its record came through
    // all the kills.
    LogIn("Moss").battle_play_speed.Set(1);
    LogIn("Wren");

    for (int kills = 0; kills < kKills; ++kills) {
        int report[2];
        ASSERT_EQ(pipe(report), 0);
        const pid_t child = fork();
        ASSERT_NE(child, -1);
        if (child == 0) SaveUntilKilled(report[1]);
        // The parent must give up its own writing end. Otherwise the pipe would never end after
        // the child's death, and the loop that empties it would wait for ever.
        close(report[1]);

        // One save is timed, and each kill falls a little later into the next.
        int32_t saved = 0;
        const auto nextReport = [&] { return read(report[0], &saved, sizeof saved) == sizeof saved; };
        EXPECT_TRUE(nextReport());
        const auto begun = Clock::now();
        EXPECT_TRUE(nextReport());
        // The wait is a growing share of one save: nothing for the first kill, a quarter for kill
        // 10, and 39/40 for the last.
        const auto moment = Clock::now() + (Clock::now() - begun) * kills / kKills;
        while (Clock::now() < moment) continue;
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (nextReport()) continue;
        // By now the pipe has been emptied, so saved holds the last number that the child reported
        // before it died.
        close(report[0]);

        Restart();
        UserDataManager::Load("Wren");
        // The child may have finished a further save without reporting it, so one more is allowed.
        // Each file is compared by itself, as the kill can fall between the two.
        const auto oldOrNew = testing::AnyOf(saved, saved + 1);
        ASSERT_THAT(UserDataManager::CommonData().chatLine(), oldOrNew);
        ASSERT_THAT(UserDataManager::CurrentUserData()->last_stage_tutorial(), oldOrNew);
    }
    EXPECT_EQ(LogIn("Moss").battle_play_speed(), 1);
}

}  // namespace
}  // namespace gh
