/*
 * Checks the conversion between colors and hex text.
 */
#include "core/UtilColor.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh::Util {
namespace {

TEST(UtilColor, TagsCutTheirChannelsToBytes) {
    EXPECT_EQ(GetColorTag({1, 0.5f, 0, 1}), "[#FF7F00FF]");
    // Channels wrap instead of clamping: 2 becomes 510, whose low byte is FE, and -1 becomes -255,
    // whose low byte is 01.
    EXPECT_EQ(GetColorTag({2, -1, 0, 0}), "[#FE010000]");
    EXPECT_EQ(ColorToHex(HexToColor("0a80fF")), "0A80FF");
}

TEST(UtilColor, ReadsEveryTagThatALabelTakes) {
    // A lone seventh digit is ignored, leaving full alpha.
    for (auto [tag, alpha] : {std::pair{"[#102030]", 255}, {"[#1020304]", 255}, {"[#10203040]", 0x40}}) {
        EXPECT_EQ(HexToColorTag(tag), Color::FromBytes(0x10, 0x20, 0x30, alpha)) << tag;
    }
    EXPECT_THROW(HexToColorTag("[#10]"), FormatError);
    EXPECT_THROW(HexToColor("orange"), FormatError);
}

}  // namespace
}  // namespace gh::Util
