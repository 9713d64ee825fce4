/*
 * Takes the preferences through a restart, a damaged file and a failed write, looking both at the
 * values read back and at what lies in the data folder. Restart() stands between writing and
 * reading, so that a value has to come back from disk.
 */
#include "engine/io/StoredPreferences.h"

#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

namespace fs = std::filesystem;

class StoredPreferencesTest : public EngineTest {
protected:
    const fs::path folder_ = Folders::Get().data;
    const fs::path file_ = folder_ / "preferences.dat";
};

TEST_F(StoredPreferencesTest, OutlastARestartAndAreNotLeftInTheClear) {
    StoredPreferences::SetString("last_sessionkey", "s3cret");
    StoredPreferences::SetInt("PRZ_state", -2);
    StoredPreferences::SetString("guest_uid", "1");
    StoredPreferences::DeleteKey("guest_uid");
    Restart();

    EXPECT_EQ(StoredPreferences::GetString("last_sessionkey"), "s3cret");
    EXPECT_EQ(StoredPreferences::GetInt("PRZ_state"), -2);
    // The key holds text that is no number, so the caller's default, 9, comes back.
    EXPECT_EQ(StoredPreferences::GetInt("last_sessionkey", 9), 9);
    EXPECT_FALSE(StoredPreferences::HasKey("guest_uid"));
    // Looks at each file in the folder, not just preferences.dat, so a leftover copy in the clear
    // would show too.
    for (const auto& file : fs::directory_iterator(folder_)) {
        EXPECT_THAT(*Files::ReadText(file), testing::Not(testing::HasSubstr("s3cret")));
        EXPECT_EQ(file.status().permissions(), fs::perms::owner_read | fs::perms::owner_write);
    }
}

TEST_F(StoredPreferencesTest, ADamagedFileIsSetAside) {
    Files::WriteText(file_, "rubbish");
    StoredPreferences::SetInt("key", 1);
    Restart();
    EXPECT_EQ(StoredPreferences::GetInt("key"), 1);
    EXPECT_EQ(Files::ReadText(folder_ / "preferences.damaged"), "rubbish");
}

TEST_F(StoredPreferencesTest, AChangeThatCannotBeWrittenIsToldAndKeptForLater) {
    EXPECT_TRUE(StoredPreferences::Save());
    // A directory of the same name blocks the write; the value must wait until its removal lets
    // Save() succeed.
    fs::create_directory(file_);
    StoredPreferences::SetInt("key", 1);
    EXPECT_FALSE(StoredPreferences::Save());
    EXPECT_THAT(TakeErrors(), testing::Not(testing::IsEmpty()));

    fs::remove(file_);
    EXPECT_TRUE(StoredPreferences::Save());
    Restart();
    EXPECT_EQ(StoredPreferences::GetInt("key"), 1);
}

}  // namespace
}  // namespace gh
