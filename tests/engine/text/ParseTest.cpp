#include "engine/text/Parse.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh {
namespace {

TEST(ParseTest, TakesSignsWhiteSpaceAndExponents) {
    EXPECT_EQ(ParseNumber<int32_t>(" +12\n"), 12);
    EXPECT_EQ(ParseNumber<int64_t>("-9223372036854775808"), INT64_MIN);
    EXPECT_EQ(ParseNumber<uint64_t>("18446744073709551615"), UINT64_MAX);
    EXPECT_EQ(ParseNumber<double>(" -1.5e3 "), -1500);
    EXPECT_EQ(ParseNumber<float>(".5"), 0.5f);
    EXPECT_EQ(ParseNumber<float>("1e-60"), 0);
    EXPECT_EQ(ParseHex("0aFF"), 0x0AFFu);
}

TEST(ParseTest, TellsABadFormFromAnOverflow) {
    for (const auto text : {"", "-", "+-1", "1 2", "1.0", "0x10", "99999999999999999999x"}) {
        EXPECT_THROW(ParseNumber<int64_t>(text), FormatError) << text;
    }
    for (const auto text : {"", ".", "nan", "-inf", "1e", "1,5"}) EXPECT_FALSE(TryParseNumber<double>(text)) << text;
    EXPECT_THROW(ParseNumber<int32_t>("2147483648"), OverflowError);
    EXPECT_THROW(ParseNumber<uint32_t>("-1"), OverflowError);
    EXPECT_THROW(ParseNumber<int64_t>("99999999999999999999"), OverflowError);
    EXPECT_THROW(ParseNumber<float>("1e60"), OverflowError);
    EXPECT_FALSE(TryParseHex("-1"));
}

}  // namespace
}  // namespace gh
