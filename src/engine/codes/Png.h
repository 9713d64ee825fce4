#pragma once

#include <optional>

#include "engine/codes/Bytes.h"

namespace gh {

struct Image {
    int width = 0, height = 0;
    Bytes pixels;  // Red, green, blue and alpha, row by row from the top.

    bool operator==(const Image&) const = default;
};

namespace Png {

// A small file from a stranger can claim any size.
constexpr int kLongestSide = 4096;

// Any colour type and depth, interlaced or not. None when the file is broken, cut short or too large.
std::optional<Image> Decode(ByteView file);
// Raises an ArgumentError when the pixels do not fit the size.
Bytes Encode(const Image& image);

}  // namespace Png
}  // namespace gh
