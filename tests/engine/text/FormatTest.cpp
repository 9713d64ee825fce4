#include "engine/text/Format.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace gh {
namespace {

TEST(FormatTest, WritesNumbersInEveryForm) {
    const std::tuple<FormatArg, std::string_view, std::string_view> cases[] = {
        {INT64_MIN, "", "-9223372036854775808"},
        {12.5f, "", "12.5"},
        {10.f, "", "10"},
        {1.f / 3, "", "0.3333333"},
        {0.1 + 0.2, "", "0.3"},
        {1e7f, "", "1E+07"},
        {5, "00", "05"},
        {-5, "00", "-05"},
        {123, "00", "123"},
        {0, "0", "0"},
        {62.5f, "F0", "63"},
        {-0.25f, "F1", "-0.3"},
        {0.35f, "F1", "0.3"},  // as a float it lies just below the half
        {99.96f, "F1", "100.0"},
        {-0.01f, "F1", "0.0"},
        {7, "F1", "7.0"},
        {1234567, "N0", "1,234,567"},
        {-123, "N0", "-123"},
        {INT64_MAX, "N0", "9,223,372,036,854,775,807"},
        {1234.5678, "N3", "1,234.568"},
        {INFINITY, "N1", "Infinity"},
        {127, "X2", "7F"},
        {uint8_t(10), "x2", "0a"},
        {-1, "X2", "FFFFFFFF"},
        {7, "D3", "007"},
        {2.f, "0.#", "2"},
        {2.46f, "0.#", "2.5"},
        {4, "0.0", "4.0"},
        {12345, "#,##0", "12,345"},
        {"text", "N0", "text"},
    };
    for (const auto& [value, form, expected] : cases) EXPECT_EQ(FormatValue(value, form), expected) << form;
}

TEST(FormatTest, FillsInAndPadsArguments) {
    enum class Grade { Rare = 3 };
    EXPECT_EQ(Format("[#FF0000]{2}{0} +{1}%{0}", std::string("a"), Grade::Rare, 'x'), "[#FF0000]xa +3%a");
    EXPECT_EQ(Format("{0}:{1,3:00}|{2,-3}|", 1, 5, "한"), "1: 05|한  |");
    EXPECT_EQ(Format("{{{0}}}", true, "unused"), "{True}");
}

TEST(FormatTest, ABrokenFormatIsAnError) {
    for (const auto format :
         {"{", "}", "{0", "{}", "{1}", "{-1}", "{name}", "{0,x}", "{0,999999999}", "{0:Q}", "{0:X2}"}) {
        EXPECT_THROW(Format(format, 1.5f), FormatError) << format;
    }
}

}  // namespace
}  // namespace gh
