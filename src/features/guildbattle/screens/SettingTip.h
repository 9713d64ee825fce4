#pragma once

#include <cstdint>
#include <string_view>

namespace gh {

class ScreenPart;

// How many are to be chosen, and how many are: green once it is enough.
namespace SettingTip {
void Show(const ScreenPart& place, std::string_view path, std::string_view key, int32_t count, int32_t wanted);
}

}  // namespace gh
