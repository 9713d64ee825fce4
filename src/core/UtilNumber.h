#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gh::Util {

// "150K" from 100,000 up and "123M" from 100,000,000 up, but only where no digit is lost.
std::string HugeNumberToContractedString(int32_t hugeNumber);
std::string MakeHundredStr(int32_t number);   // "007"
std::string MakeThousandStr(int32_t number);  // "0007"

// Rounds DOWN to so many decimals, in single precision. The heroes' stats depend on this very arithmetic.
float Round(float value, int32_t digits);

// "1.2.3" is 10203. Reading ends at the first part that is no number.
int32_t GetAppVersionToInteger(std::string_view version);

}  // namespace gh::Util
