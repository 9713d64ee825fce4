/*
 * Checks the function switches and the level lookup, which read tables from the global
 * Game::ghRSC, and the reader of bundled text files.
 */
#include "core/UtilData.h"

#include "app/Game.h"
#include "core/JSONObjectPool.h"
#include "data/schema/GhRSC.h"
#include "data/wire/TextForm.h"
#include "engine/base/Error.h"
#include "engine/base/Folders.h"
#include "engine/io/Files.h"
#include "support/EngineTest.h"

namespace gh::Util {
namespace {

using UtilDataTest = EngineTest;

TEST_F(UtilDataTest, SwitchesAreOnUntilTheDataSaysOtherwise) {
    constexpr std::string_view kTooLong = "100000000000000000000";
    // The number exceeds 64 bits. With the switch still on the parser refuses it; once the table
    // sets json_parser_change to 0, it is read as a double.
    EXPECT_THROW(JSONObjectPool::New(kTooLong), OverflowError);

    Game::ghRSC =
        TextForm::Parse({{"update_function_control.txt", R"(tDic = ["json_parser_change": 0, "unset": -1])"}});
    // A stored -1 counts as not set and reads as 1, like an unknown key.
    EXPECT_EQ(UpdateFunctionValue("unset"), 1);
    EXPECT_EQ(UpdateFunctionValue("unknown"), 1);
    EXPECT_EQ(JSONObjectPool::New(kTooLong)->Double(), 1e20);
}

TEST_F(UtilDataTest, LevelIsTheFirstThatTheExperienceDoesNotFill) {
    Game::ghRSC = TextForm::Parse({{"user_level.txt", R"(list = [{exp_for_next_level = 100},
                                                                {exp_floor_this_level = 100, exp_for_next_level = 200}])"}});
    // A level ends at its floor plus its own need: 100 + 200 = 300, so 299 is level 2, and 300
    // passes the last row.
    for (auto [exp, level] : {std::pair{0, 1}, {99, 1}, {100, 2}, {299, 2}, {300, 3}}) {
        EXPECT_EQ(GetUserLevelByTotalExp(exp), level) << exp;
    }
}

TEST_F(UtilDataTest, ReadsTheLinesOfABundledText) {
    Folders::Get().content = Folders::Get().data;
    Files::WriteText(Folders::Get().content / "bundles/Texts/words.txt", "a\r\nb\rc\n\nd\n");
    // \r\n, \r and \n each end one line; the blank line is kept, and the final line feed adds
    // none.
    EXPECT_THAT(ReadStringArrayFromTextFile("words"), testing::Optional(testing::ElementsAre("a", "b", "c", "", "d")));
    EXPECT_EQ(ReadStringArrayFromTextFile("missing"), std::nullopt);
}

}  // namespace
}  // namespace gh::Util
