#pragma once

#include <string>
#include <string_view>

namespace gh {

struct Seen;

constexpr std::string_view kRim = "◎";  // A wide rim marks what is chosen.

constexpr std::string_view kTick = "✅";
constexpr std::string_view kPadlock = "closed";  // The name of the padlock on what does not open yet.

// The sign that stands for it, or that of a wide rim; empty for anything else.
std::string PictureOf(const Seen& seen);

}  // namespace gh
