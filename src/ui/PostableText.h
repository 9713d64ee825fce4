#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gh {

// What is left of a text that the player has typed for others to read: without what labels cannot show, cut to so many
// bytes of UTF-16, and with its forbidden words masked. A toast tells of a change; that about the length names half of
// the bytes. Empty when there was nothing but blanks.
std::string PostableText(std::string_view typed, int32_t mostBytes, std::string_view tooLongKey);

}  // namespace gh
