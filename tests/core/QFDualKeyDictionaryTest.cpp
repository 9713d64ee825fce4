/*
 * Checks a dictionary whose entries are found by a pair of keys, or by either key alone, and which
 * can be filled from a text table.
 */
#include "core/QFDualKeyDictionary.h"

#include <gmock/gmock.h>

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::Pair;
using Users = QFDualKeyDictionary<int32_t, int64_t, std::string>;

TEST(QFDualKeyDictionary, AddKeepsAndSetReplaces) {
    Users users;
    users.Add(2, 3, "first");
    // Swapped keys share a hash code but are still separate entries.
    users.Add(3, 2, "same hash code");
    users.Add(2, 3, "ignored");
    EXPECT_EQ(users.Get(2, 3), "first");
    users.Set(2, 3, "second");
    EXPECT_THAT(users.Values(), ElementsAre("second", "same hash code"));
    EXPECT_EQ(users.Remove(2, 3), "second");
    EXPECT_EQ(users.Remove(2, 3), "");
}

TEST(QFDualKeyDictionary, StoresNoDefaults) {
    Users users;
    // Nothing is stored when both keys are defaults or when the value is; a single default key is
    // allowed.
    users.Set(0, 0, "nobody");
    users.Set(1, 1, "");
    users.Set(0, 5, "somebody");
    EXPECT_THAT(users.Values(), ElementsAre("somebody"));
}

TEST(QFDualKeyDictionary, AnswersByEitherKey) {
    Users users;
    users.Add(1, 7, "a");
    users.Add(2, 7, "b");
    users.Add(1, 8, "c");
    // Keys are listed once per entry, so 1 appears twice.
    EXPECT_THAT(users.AKeys(), ElementsAre(1, 2, 1));
    EXPECT_THAT(users.BKeys(), ElementsAre(7, 7, 8));
    EXPECT_THAT(users.GetByB(7), ElementsAre(Pair(1, "a"), Pair(2, "b")));
    EXPECT_TRUE(users.ContainsKeyA(2));
    EXPECT_FALSE(users.ContainsKeyB(2));
    // Removal returns what it took out, so only b is left under 7 for the next call.
    EXPECT_THAT(users.RemoveByA(1), ElementsAre(Pair(7, "a"), Pair(8, "c")));
    EXPECT_THAT(users.RemoveByB(7), ElementsAre(Pair(2, "b")));
    EXPECT_EQ(users.Count(), 0);
}

TEST(QFDualKeyDictionary, LoadsATableWhoseFirstCellsWin) {
    using Table = QFDualKeyDictionary<int32_t, std::string, std::string>;
    const auto load = [](std::string_view text) {
        Resources::Provide("Texts/table", std::make_shared<TextAsset>(ToBytes(text)));
        return Table::LoadTableFromCSV("Texts/table", ',');
    };
    // The separator passed in splits the heading, while cells are split at bars. A written \n
    // becomes a line break, a row without cells adds nothing, and the second row for 10 loses to
    // the first.
    EXPECT_THAT(load("id,atk,def\n10|5|a\\nb\n11\n10|9|9").GetByA(10),
                ElementsAre(Pair("atk", "5"), Pair("def", "a\nb")));
    EXPECT_EQ(load("").Count(), 0);
    EXPECT_THROW(load("id,atk\nten|5"), FormatError);
    // Three cells under two headings are refused, as is an id that is no number.
    EXPECT_THROW(load("id,atk\n10|5|7"), FormatError);
}

}  // namespace
}  // namespace gh
