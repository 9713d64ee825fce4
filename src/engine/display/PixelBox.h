#pragma once

#include <algorithm>

namespace gh {

// Columns and rows of an image, from the top left, the ends left out.
struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;

    bool IsEmpty() const { return left >= right || top >= bottom; }
    PixelBox Intersection(const PixelBox& other) const {
        return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                std::min(bottom, other.bottom)};
    }
    PixelBox Shrunk(int by) const { return {left + by, top + by, right - by, bottom - by}; }
    bool Contains(const PixelBox& other) const {
        return left <= other.left && top <= other.top && right >= other.right && bottom >= other.bottom;
    }
};

}  // namespace gh
