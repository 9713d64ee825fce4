#pragma once

#include <string_view>

namespace gh {

// The keys that a named motion stands for, parted by blanks; empty for any other word.
std::string_view ClipPreset(std::string_view name);

}  // namespace gh
