#include <gmock/gmock.h>
#include <sys/wait.h>

#include <cstdlib>

#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "support/TempFolder.h"

namespace gh {
namespace {

using testing::HasSubstr;

class Datafile : public testing::Test {
protected:
    // Runs the tool in the temporary folder and answers its exit code.
    int Run(const std::string& arguments) {
        const auto tool = Folders::Get().built.parent_path() / "datafile";
        const std::string command =
            "cd '" + folder_.Path().string() + "' && '" + tool.string() + "' " + arguments + " 2>errors";
        return WEXITSTATUS(std::system(command.c_str()));
    }
    std::string Errors() const { return Files::ReadText(Path("errors")).value(); }
    std::filesystem::path Path(const char* name) const { return folder_.Path() / name; }

private:
    TempFolder folder_;
};

TEST_F(Datafile, PacksWhatItUnpackedToTheSameBytes) {
    std::filesystem::copy(Folders::Get().built / "GhRSC.dat", Path("sample.dat"));
    ASSERT_EQ(Run("unpack sample.dat tables"), 0) << Errors();
    EXPECT_EQ(Errors(), "");
    ASSERT_EQ(Run("pack tables again.dat"), 0) << Errors();
    EXPECT_EQ(Files::Read(Path("again.dat")), Files::Read(Path("sample.dat")));

    EXPECT_EQ(Run("unpack sample.dat tables"), 1) << "what was edited by hand is not overwritten";
}

TEST_F(Datafile, TellsAMistakeAndWritesNothing) {
    Files::WriteText(Path("tables/buff.txt"), "dic = [\n1: {value = x}]");
    EXPECT_EQ(Run("pack tables out.dat"), 1);
    EXPECT_THAT(Errors(), HasSubstr("tables/buff.txt:2: value: "));
    EXPECT_EQ(Run("pack nowhere out.dat"), 1);
    for (const char* misuse : {"pack tables", "pack tables out.dat --kyes keys", "pack tables out.dat --keys"}) {
        EXPECT_EQ(Run(misuse), 2) << misuse;
    }
    EXPECT_FALSE(Files::Exists(Path("out.dat")));
}

TEST_F(Datafile, NamesAFileThatIsCutOff) {
    Bytes file = Files::Read(Folders::Get().built / "GhRSC.dat").value();
    file.erase(file.begin() + 32, file.begin() + 64);  // The last block stays, so it still deciphers.
    Files::Write(Path("short.dat"), file);
    EXPECT_EQ(Run("unpack short.dat tables"), 1);
    EXPECT_THAT(Errors(), HasSubstr("short.dat: The data ends"));
    EXPECT_FALSE(Files::Exists(Path("tables/GhRSC.txt")));
}

TEST_F(Datafile, TakesTheKeyFromTheSetting) {
    Files::WriteText(Path("keys"), R"({"asset_key": "000102030405060708090a0b0c0d0e0f"})");
    Files::WriteText(Path("tables/buff.txt"), "");
    ASSERT_EQ(Run("pack tables out.dat --keys keys"), 0) << Errors();
    EXPECT_EQ(Run("unpack out.dat back"), 1);
    EXPECT_THAT(Errors(), HasSubstr("another key"));
    EXPECT_EQ(Run("unpack out.dat back --keys keys"), 0) << Errors();
}

}  // namespace
}  // namespace gh
