#pragma once

#include <initializer_list>
#include <string_view>

#include "engine/base/Math.h"

namespace gh {

// The point of a picture, a text or a rectangle that lies on its object.
enum class Anchor {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
};

inline const std::initializer_list<std::string_view> kAnchorWords = {"upper-left",  "upper-center",  "upper-right",
                                                                     "middle-left", "middle-center", "middle-right",
                                                                     "lower-left",  "lower-center",  "lower-right"};

// Where the anchor lies, seen from the centre of a box of this size.
constexpr Vector2 AnchorPoint(Anchor anchor, Vector2 size) {
    const int column = static_cast<int>(anchor) % 3, row = static_cast<int>(anchor) / 3;
    return {(column - 1) * size.x / 2, (1 - row) * size.y / 2};
}

// Of the lines of a text among each other.
enum class TextAlignment { Left, Center, Right };

}  // namespace gh
