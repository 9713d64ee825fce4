#include "core/UtilDevice.h"

#include "support/EngineTest.h"

namespace gh::Util {
namespace {

using UtilDeviceTest = EngineTest;

TEST_F(UtilDeviceTest, PutsMemoryIntoWords) {
    EXPECT_THAT(GetMemoryUsage(), testing::MatchesRegex("[0-9]+\\.0/[0-9]+\\.0 MB"));
    EXPECT_EQ(GetMemorySize(1023) + " " + GetMemorySize(1536), "1023.0KBytes 1.5MBytes");
}

}  // namespace
}  // namespace gh::Util
