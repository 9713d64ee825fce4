/*
 * Changes a PerRun object and a registered static, then checks that EndRun brings both back to
 * their initial values, 1 and 7.
 */
#include "engine/base/PerRun.h"

#include <gmock/gmock.h>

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
    EXPECT_EQ(PerRun<Counter>().value, 2);

    EndRun();

    EXPECT_EQ(PerRun<Counter>().value, 1);
    EXPECT_EQ(staticField, 7);
}

}  // namespace
}  // namespace gh
