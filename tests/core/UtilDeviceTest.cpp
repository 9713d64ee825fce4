/*
 * Checks the memory texts, the memory report as the test server receives it, and the clipboard.
 */
#include "core/UtilDevice.h"

#include "engine/view/Texture.h"
#include "support/NetTest.h"

namespace gh::Util {
namespace {

using UtilDeviceTest = NetTest;

TEST_F(UtilDeviceTest, PutsMemoryIntoWords) {
    EXPECT_THAT(GetMemoryUsage(), testing::MatchesRegex("[0-9]+\\.0/[0-9]+\\.0 MB"));
    // The argument is in kilobytes: 1536 / 1024 = 1.5 megabytes.
    EXPECT_EQ(GetMemorySize(1023) + " " + GetMemorySize(1536), "1023.0KBytes 1.5MBytes");
}

TEST_F(UtilDeviceTest, ReportsTheLargestTexturesFirstAndNoTinyOnes) {
    // 8192 x 8192 pixels at 4 bytes each make the 256 MB expected below.
    const auto tiny = Texture::Create("Tiny", 16, 16), huge = Texture::Create("Huge", 8192, 8192);
    GetMemoryStatus();
    RunRequests();

    const auto sent = server.TakeSeen();
    // An ASSERT, because front() on an empty list would be invalid.
    ASSERT_THAT(sent, testing::SizeIs(1));
    const JSONRef report = sent.front().Data();
    EXPECT_EQ(report["type"].Str(), "MEMORY_STATUS");
    EXPECT_EQ(report["content"]["Texture2Ds"][0].Print(), R"({"Name":"Huge","Memory":"256.0MBytes"})");
    EXPECT_THAT(report.Print(), testing::Not(testing::HasSubstr("Tiny")));
}

TEST_F(UtilDeviceTest, TheClipboardIsThePhones) {
    SetClipboard("copied");
    EXPECT_EQ(Clipboard(), "copied");
}

}  // namespace
}  // namespace gh::Util
