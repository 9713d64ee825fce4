#pragma once

#include "engine/display/PlaneRow.h"
#include "engine/display/Stamp.h"

namespace gh {

struct Shade;

// Paints a picture row by row, each pixel blended from the four that lie nearest.
class StampRows {
public:
    StampRows(const Stamp::Level& picture, const Shade& shade) : picture_(picture), shade_(shade) {}
    void operator()(const PlaneRow& row) const;

private:
    Vector2 PicturePlace(const PlaneRow& row, int column) const;

    const Stamp::Level& picture_;
    const Shade& shade_;
};

}  // namespace gh
