#pragma once

namespace gh {

// The strips along the screen's edges that the game keeps free, in screen pixels.
struct EdgeInsets {
    float Top = 0, Left = 0, Bottom = 0, Right = 0;

    bool operator==(const EdgeInsets&) const = default;
};

}  // namespace gh
