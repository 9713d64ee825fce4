/*
 * Checks a settings file kept as JSON, both in plain form and in the keyed form of saveSecurity
 * and loadSecurity. Load and Save build a new prefs object on each call, so whatever Load shows
 * has gone through the file.
 */
#include "core/JSONPrefsObject.h"

#include <gmock/gmock.h>

#include "core/FileUtil.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

class JSONPrefsObjectTest : public testing::Test {
protected:
    std::string Load(const std::filesystem::path& path, std::string_view withKey) const {
        JSONPrefsObject prefs(path);
        prefs.loadSecurity(withKey, iv);
        return prefs.Print();
    }

    void Save(int32_t volume, std::string_view withKey) const {
        JSONPrefsObject prefs(file);
        prefs.AddField("volume", volume);
        prefs.saveSecurity(withKey, iv);
    }

    // Must stay declared before file, whose initialiser uses its path.
    const TempFolder folder;
    const std::filesystem::path file = folder.Path() / "prefs/GhCD.dat";
    const std::string key = std::string(64, 'a'), otherKey = std::string(64, 'b'), iv = std::string(32, '0');
};

TEST_F(JSONPrefsObjectTest, DefaultsBecomeMembersAndYieldToTheFile) {
    FileUtil::saveFile(R"({"id":4294967301,"name":"Wren"})", file);
    JSONPrefsObject prefs(file, true);
    // 4294967301 is 2^32 + 5, so read as 32 bits it is 5. Reading doesn't alter the member, which
    // is saved in full below.
    EXPECT_EQ(prefs.GetPrefField("id", 9), 5);
    EXPECT_EQ(prefs.GetPrefField("name", "nobody"), "Wren");
    EXPECT_TRUE(prefs.GetPrefField("music", true));
    // The default becomes a member and is returned by reference, so the added 3 reaches the saved
    // file.
    prefs.GetPrefField("seen", JSONObject::Array()).Add(3);
    prefs.save();
    EXPECT_EQ(ToText(FileUtil::readFile(file)), R"({"id":4294967301,"name":"Wren","music":true,"seen":[3]})");
}

TEST_F(JSONPrefsObjectTest, FileThatIsNotUnderstoodLoadsNothing) {
    EXPECT_EQ(Load(file, key), "{}");
    for (const size_t size : {0, 32, 40}) {
        FileUtil::saveFile(Bytes(size), file);
        EXPECT_EQ(Load(file, key), "{}") << size;
    }
    FileUtil::saveFile("[1]", file);
    EXPECT_EQ(JSONPrefsObject(file, true).Print(), "{}");
}

TEST_F(JSONPrefsObjectTest, SettingsSurviveRunsWithTheWrongKey) {
    Save(1, key);
    Save(2, key);
    EXPECT_EQ(Load(file, otherKey), "{}");
    EXPECT_EQ(Load(file, key), R"({"volume":2})");

    // The new key can't read the existing file, so saving first sets it aside under the next free
    // number. Saving twice with the same key above made no such copy.
    Save(3, otherKey);
    Save(4, key);
    EXPECT_EQ(Load(file.string() + ".unreadable1", key), R"({"volume":2})");
    EXPECT_EQ(Load(file.string() + ".unreadable2", otherKey), R"({"volume":3})");
    EXPECT_EQ(Load(file, key), R"({"volume":4})");
}

}  // namespace
}  // namespace gh
