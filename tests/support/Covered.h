#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

// What a notice there would cover: the paths of all that can be tapped or dragged in that part of the screen, or read
// there or looked at as a figure, without notices and backdrops.
std::vector<std::string> TappableIn(const Rect& pixels);
std::vector<std::string> ReadableIn(const Rect& pixels);

// The part in which notices stand on this screen.
Rect NoticeLaneInPixels();

}  // namespace gh
