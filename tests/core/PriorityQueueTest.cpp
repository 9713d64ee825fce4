/*
 * Checks a queue that hands out the lowest priority number first and equal ones by arrival. Filled
 * enqueues its values out of order so that they come out as a to e.
 */
#include "core/PriorityQueue.h"

#include <gmock/gmock.h>

namespace gh {
namespace {

PriorityQueue<int64_t, std::string> Filled() {
    PriorityQueue<int64_t, std::string> queue;
    for (auto [priority, value] : {std::pair{5, "e"}, {1, "b"}, {3, "c"}, {3, "d"}, {-100, "a"}}) {
        queue.Enqueue(priority, value);
    }
    return queue;
}

TEST(PriorityQueue, HandsOutByPriorityAndThenByArrival) {
    auto queue = Filled();
    EXPECT_EQ(queue.Peek() + queue.Get(1) + queue.PeekAtRear(), "abe");
    // Past the end Get throws while the queue holds something, but on an empty queue it returns an
    // empty value, as below.
    EXPECT_THROW(queue.Get(5), ArgumentError);
    EXPECT_EQ(queue.DequeueAtRear(), "e");
    std::string rest;
    while (queue.Count() > 0) rest += queue.Dequeue();
    EXPECT_EQ(rest, "abcd");
    EXPECT_EQ(queue.Dequeue() + queue.DequeueAtRear() + queue.PeekAtRear() + queue.Get(9), "");
}

TEST(PriorityQueue, TakesTheNearestMatchFromEitherEnd) {
    auto queue = Filled();
    // Excludes both ends, so the search from the front stops at b and the one from the rear at d.
    const auto inner = [](const std::string& value) { return value != "a" && value != "e"; };
    EXPECT_EQ(queue.DequeueAtMatchedCondition(inner), "b");
    EXPECT_EQ(queue.DequeueAtRearAndMatchedCondition(inner), "d");
    EXPECT_EQ(queue.DequeueAtMatchedCondition([](const auto&) { return false; }), "");
    EXPECT_TRUE(queue.Contains("c", std::equal_to()));
    // The stored value is the comparer's first argument. The other way round, "e" > "a" would
    // count as a match.
    EXPECT_FALSE(queue.Contains("e", std::greater()));
    EXPECT_EQ(queue.Count(), 3);
}

TEST(PriorityQueue, RefusesAnEmptyPointer) {
    PriorityQueue<int32_t, std::shared_ptr<int>> queue;
    EXPECT_THROW(queue.Enqueue(1, nullptr), ArgumentError);
    EXPECT_EQ(queue.Count(), 0);
}

}  // namespace
}  // namespace gh
