/*
 * Checks a dictionary that keeps the order in which keys were added and answers a missing key with
 * a default value instead of an error. The tests also fix how keys are matched, which changes are
 * allowed during a walk, and what pairs, copies and moved dictionaries share.
 */
#include "core/QFDictionary.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh {
namespace {

using testing::ElementsAre;
using Words = QFDictionary<int32_t, std::string>;

static_assert(std::ranges::forward_range<Words> && std::ranges::forward_range<const Words>);

TEST(QFDictionary, KeepsTheOrderOfFirstAddition) {
    Words words{{1, "a"}, {2, "b"}, {3, "c"}};
    words.Add(2, "B");
    words.SetItem(3, "C");
    EXPECT_THAT(words.Values(), ElementsAre("a", "B", "C"));

    // Replacing a value keeps the key's place, but a key that was removed and added again goes to
    // the end.
    EXPECT_TRUE(words.Remove(1));
    words.Add(1, "again");
    EXPECT_THAT(words.Keys(), ElementsAre(2, 3, 1));
    EXPECT_EQ(words.First(), "B");
    EXPECT_TRUE(words.ContainsValue("again"));
    EXPECT_FALSE(words.ContainsValue("a"));
}

TEST(QFDictionary, MissingKeyIsNoFailure) {
    QFDictionary<std::string, int64_t> amounts;
    // SetItem only changes keys that exist, so this stores nothing. The failed lookup below still
    // overwrites amount, and reading by index adds no entry.
    amounts.SetItem("gold", 5);
    int64_t amount = 7;
    EXPECT_FALSE(amounts.TryGetValue("gold", amount));
    EXPECT_EQ(amount, 0);
    EXPECT_EQ(amounts["gold"], 0);
    EXPECT_EQ(amounts.First(), 0);
    EXPECT_FALSE(amounts.Remove("gold"));
    EXPECT_EQ(amounts.Count(), 0);

    amounts.Add("gold", 5);
    EXPECT_TRUE(amounts.TryGetValue("gold", amount));
    EXPECT_EQ(amount, 5);
}

TEST(QFDictionary, KeysMatchByHashCodeAndThenByComparer) {
    // The code is the low half of the key XOR its high half: -1 has all bits set in both, giving
    // 0, and 2^32 + 1 gives 1 ^ 1 = 0.
    for (auto [key, code] : {std::pair<int64_t, int32_t>{1, 1}, {-1, 0}, {1LL << 32, 1}, {(1LL << 32) + 1, 0}}) {
        EXPECT_EQ(QFKeyValuePair(key, 0).GetKeyHashCode(), code) << key;
    }
    QFDictionary<int64_t, char> colliding{{0, 'a'}, {-1, 'b'}};
    colliding.Remove(0);
    EXPECT_FALSE(colliding.ContainsKey(0));
    EXPECT_EQ(colliding[-1], 'b');

    // The comparer is asked only about keys with equal codes. -1 shares code 0 with key 0 and
    // counts as present, while 1 has its own code and is added.
    QFDictionary<int64_t, char> allEqual([](int64_t, int64_t) { return true; });
    for (int64_t key : {0, 1, -1}) allEqual.Add(key, 'x');
    EXPECT_THAT(allEqual.Keys(), ElementsAre(0, 1));
}

TEST(QFDictionary, PairsStayLiveWhileCopiesAreIndependent) {
    Words words{{1, "a"}};
    // These are the dictionary's own pairs, so they show the later "!" and outlive Clear. The copy
    // has pairs of its own.
    const auto pairs = words.Pairs();
    Words copy = words;
    for (auto& [key, word] : words) word += "!";
    words.Clear();
    EXPECT_EQ(pairs[0]->Value, "a!");
    EXPECT_EQ(copy[1], "a");
}

TEST(QFDictionary, WalkSurvivesChanges) {
    Words words{{1, "a"}, {2, "b"}, {3, "c"}, {4, "d"}};
    std::string visited;
    words.ForEach([&](const Words::Pair& pair) {
        // Removing the current pair makes ForEach pass over the next one, so it visits a and c.
        // The loop below then meets b and d, and also e, which is added on the way.
        words.Remove(pair.Key);
        visited += pair.Value;
    });
    for (const auto& [key, word] : words) {
        if (key == 2) words.Add(5, "e");
        visited += word;
    }
    EXPECT_EQ(visited, "acbde");
}

TEST(QFDictionary, SortsOnceAndLosesNothingToAFailingComparison) {
    Words words{{3, "x"}, {1, "z"}, {2, "y"}};
    words.Sort();
    // Sorting is not lasting: a key added later goes to the end.
    words.Add(0, "y");
    EXPECT_THAT(words.Keys(), ElementsAre(1, 2, 3, 0));
    // Both "y" entries keep their order, 2 before 0. The throwing comparison after this must leave
    // the order as it is.
    words.Sort([](const auto& a, const auto& b) { return a.Value.compare(b.Value); });
    EXPECT_THROW(words.Sort([](const auto&, const auto&) -> int { throw Error("no order"); }), Error);
    EXPECT_THAT(words.Keys(), ElementsAre(3, 2, 0, 1));
}

TEST(QFDictionary, OwnsValuesThatCannotBeCopied) {
    QFDictionary<int32_t, std::unique_ptr<int>> owner;
    owner.Add(1, std::make_unique<int>(4));
    const auto moved = std::move(owner);
    EXPECT_EQ(*moved[1], 4);
    EXPECT_EQ(moved[2], nullptr);
}

}  // namespace
}  // namespace gh
