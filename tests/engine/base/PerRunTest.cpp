#include "engine/base/PerRun.h"

#include <gmock/gmock.h>

#include "engine/base/Pending.h"

namespace gh {
namespace {

struct Counter {
    int value = 1;
};

int staticField = 7;
const ResetAtRunEnd resetPerRunTest(staticField);

TEST(PerRun, TheNextRunStartsFromNothing) {
    PerRun<Counter>().value = 2;
    staticField = 8;
    Pending("A::B");
    Pending("C::D", staticField);
    EXPECT_EQ(PerRun<Counter>().value, 2);
    EXPECT_EQ(PendingCount("A::B"), 1);
    EXPECT_THAT(TakePendingCalls(), testing::ElementsAre("A::B", "C::D"));

    EndRun();

    EXPECT_EQ(PerRun<Counter>().value, 1);
    EXPECT_EQ(staticField, 7);
    EXPECT_EQ(PendingCount("A::B"), 0);
}

}  // namespace
}  // namespace gh
