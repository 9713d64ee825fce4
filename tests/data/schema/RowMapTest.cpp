/*
 * Checks that a RowMap iterates in the order of insertion and keeps its values at their addresses
 * while it grows. It may also hold keys without a row, which are counted but neither found nor
 * iterated. KeysOf shows the order that iteration gives.
 */
#include "data/schema/RowMap.h"

#include <gmock/gmock.h>

namespace gh {
namespace {

template <class K, class V>
std::vector<K> KeysOf(const RowMap<K, V>& map) {
    std::vector<K> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}

TEST(RowMap, KeepsOrderAndAddressesWhileItGrows) {
    RowMap<int64_t, int> map;
    EXPECT_EQ(map.Find(0), nullptr);
    std::vector<int64_t> keys;
    std::vector<const int*> addresses;
    // The keys fall, so sorting would show, and they differ in their upper 32 bits alone, so a map
    // that looked at the lower half would mix them up.
    for (int step = 500; step > -500; --step) {
        if (step % 300 == 0) map.Reserve(400);
        keys.push_back(int64_t{step} << 32);
        addresses.push_back(&map.Add(keys.back(), step));
    }
    EXPECT_EQ(KeysOf(map), keys);
    for (size_t index = 0; index < keys.size(); ++index) ASSERT_EQ(map.Find(keys[index]), addresses[index]);
    EXPECT_EQ(map.Find(1), nullptr);
    EXPECT_THROW(map.At(1), ArgumentError);
}

TEST(RowMap, AddRefusesATakenKeyAndSetOverwritesInPlace) {
    RowMap<std::string, int> map;
    const int& first = map.Add("ko", 1);
    map.Add("KO", 2);
    EXPECT_THROW(map.Add("ko", 3), ArgumentError);
    const auto copy = map;
    map.Set("ko", 4);
    map.Set("", 5);
    EXPECT_EQ(first, 4);
    EXPECT_THAT(KeysOf(map), testing::ElementsAre("ko", "KO", ""));
    EXPECT_EQ(copy.At("ko"), 1);
}

TEST(RowMap, AKeyWithoutARowIsTakenButNotFound) {
    RowMap<int, int> map;
    map.AddBareKey(1);
    map.Add(2);
    map.AddBareKey(3);
    EXPECT_TRUE(map.ContainsKey(1));
    EXPECT_EQ(map.Find(1), nullptr);
    EXPECT_EQ(map.Count(), 3);
    EXPECT_THAT(KeysOf(RowMap(map)), testing::ElementsAre(2));
    // Key 1 gets its row at its old place, ahead of 2.
    map.Set(1, 0);
    EXPECT_THAT(KeysOf(map), testing::ElementsAre(1, 2));
}

}  // namespace
}  // namespace gh
