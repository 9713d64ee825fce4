/*
 * Checks which of a setting's sources wins, and that reading a command line stores its settings
 * and returns the words left over.
 */
#include "engine/io/Settings.h"

#include <gmock/gmock.h>

#include <cstdlib>

namespace gh {
namespace {

TEST(SettingsTest, TheCommandLineGoesBeforeTheEnvironmentAndThatBeforeTheDefault) {
    EXPECT_EQ(Settings::Get("sample-name", "default"), "default");
    setenv("GLIMMERHOLD_SAMPLE_NAME", "environment", 1);
    EXPECT_EQ(Settings::Get("sample-name", "default"), "environment");

    // The first "=" ends the name, so "a=b" stays whole; "--keys" takes the next word, which is
    // then not returned.
    const char* line[] = {"program", "pack", "--sample-name=a=b", "--quiet", "--keys", "my.keys", "out", "--sound=off"};
    EXPECT_THAT(Settings::ReadCommandLine(std::size(line), line), testing::ElementsAre("pack", "out"));
    EXPECT_EQ(Settings::Get("sample-name"), "a=b");
    EXPECT_EQ(Settings::KeyFile(), "my.keys");
    EXPECT_TRUE(Settings::IsOn("quiet"));
    EXPECT_FALSE(Settings::IsOn("sound"));
    unsetenv("GLIMMERHOLD_SAMPLE_NAME");
}

}  // namespace
}  // namespace gh
