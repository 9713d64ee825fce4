/*
 * Shortens whole numbers for display, cuts floats to a given number of decimals and packs a dotted
 * version into one integer. The functions share no state, so each can be called alone and in any
 * order.
 */
#include "core/UtilNumber.h"

#include <cmath>

#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"

namespace gh::Util {

std::string HugeNumberToContractedString(int32_t hugeNumber) {
    // 150,000,000 becomes "150M", but 150,500,000 is not in whole millions, so it falls to the
    // next test and becomes "150500K".
    if (hugeNumber >= 100'000'000 && hugeNumber % 1'000'000 == 0) return Format("{0}M", hugeNumber / 1'000'000);
    if (hugeNumber >= 100'000 && hugeNumber % 1000 == 0) return Format("{0}K", hugeNumber / 1000);
    return std::to_string(hugeNumber);
}

std::string MakeHundredStr(int32_t number) {
    return FormatValue(number, "D3");
}

std::string MakeThousandStr(int32_t number) {
    return FormatValue(number, "D4");
}

float Round(float value, int32_t digits) {
    // Every rate of every hero is cut to two decimals, which is worth sparing the power.
    const float scale = digits == 2 ? 100 : static_cast<float>(std::pow(10.0, digits));
    // The floor goes toward minus infinity, so -1.234 at two decimals becomes -1.24.
    return std::floor(scale * value) / scale;
}

int32_t GetAppVersionToInteger(std::string_view version) {
    constexpr int64_t kWeights[] = {10000, 100, 1};
    const auto parts = Strings::Split(version, '.');
    // Summed in 64 bits, because a large first part times 10000 would overflow 32.
    int64_t sum = 0;
    for (size_t i = 0; i < parts.size() && i < std::size(kWeights); ++i) {
        const auto number = TryParseNumber<int32_t>(parts[i]);
        if (!number) break;
        sum += kWeights[i] * *number;
    }
    return static_cast<int32_t>(sum);
}

}  // namespace gh::Util
