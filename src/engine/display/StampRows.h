#pragma once

#include "engine/display/Inks.h"
#include "engine/display/PlaneRow.h"
#include "engine/display/Stamp.h"

namespace gh {

struct Shade;

// Paints a picture row by row, each pixel blended from the four that lie nearest.
class StampRows {
public:
    StampRows(const Stamp::Level& picture, const Shade& shade);
    void operator()(const PlaneRow& row) const;

private:
    // Through the picture from one pixel of a row to the next, in 65536ths of the picture's pixels.
    struct Way {
        int x, y, stepX, stepY;
    };

    Vector2 PicturePlace(const PlaneRow& row, int column) const;
    template <bool kIsLevel>
    void Paint(const PlaneRow& row, const Ink* picture, const Way& way) const;

    const Stamp::Level& picture_;
    Inks tint_;
    uint16_t flash_;
};

}  // namespace gh
