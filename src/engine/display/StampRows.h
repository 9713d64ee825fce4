#pragma once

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
    Vector2 PicturePlace(const PlaneRow& row, int column) const;
    Ink Shaded(Ink ink) const;

    const Stamp::Level& picture_;
    uint32_t red_, green_, blue_, alpha_, flash_;
};

}  // namespace gh
