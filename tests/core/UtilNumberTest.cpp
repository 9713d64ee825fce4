/*
 * Checks how numbers are shortened, padded and rounded, and how a version text becomes one
 * comparable integer.
 */
#include "core/UtilNumber.h"

#include <gmock/gmock.h>

namespace gh::Util {
namespace {

TEST(UtilNumber, ContractsOnlyWhereNoDigitIsLost) {
    // Shortening starts at 100,000 and needs a multiple of 1000; M needs a multiple of a million,
    // so 123,456,000 stays in K. Negative numbers are never shortened.
    for (auto [number, text] : {std::pair{99'000, "99000"},
                                {100'000, "100K"},
                                {100'001, "100001"},
                                {5'000'000, "5000K"},
                                {100'000'000, "100M"},
                                {123'456'000, "123456K"},
                                {-200'000, "-200000"}}) {
        EXPECT_EQ(HugeNumberToContractedString(number), text);
    }
    EXPECT_EQ(MakeHundredStr(7) + MakeThousandStr(42), "0070042");
}

TEST(UtilNumber, RoundsDownInSinglePrecision) {
    // In double precision 0.29f times 100 would stay below 29.
    for (auto [value, rounded] : {std::pair{1.239f, 1.23f}, {-1.231f, -1.24f}, {0.29f, 0.29f}}) {
        EXPECT_EQ(Round(value, 2), rounded);
    }
}

TEST(UtilNumber, WeighsThreePartsOfAVersion) {
    // The weights are 10000, 100 and 1, so 1.100.0 gives 20000, the same as 2. A part that is no
    // number ends the reading: 1.x.3 counts as 1.
    for (auto [version, number] : {std::pair{"1.2.3", 10203},
                                   {"1.2", 10200},
                                   {"2", 20000},
                                   {"1.2.3.4", 10203},
                                   {"1.100.0", 20000},
                                   {"1.x.3", 10000},
                                   {".1", 0},
                                   {"", 0}}) {
        EXPECT_EQ(GetAppVersionToInteger(version), number) << version;
    }
}

}  // namespace
}  // namespace gh::Util
