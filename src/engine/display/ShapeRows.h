#pragma once

#include "engine/display/Ink.h"
#include "engine/display/PlaneRow.h"
#include "engine/display/Raster.h"

namespace gh {

// Paints a shape row by row. All shapes are convex, so only the ends of a row are worked out pixel by pixel, from their
// distance to the edge; what lies between is a plain run.
class ShapeRows {
public:
    ShapeRows(const Brush& brush, bool isUprightBox);
    void operator()(const PlaneRow& row) const;

    static void Run(uint8_t* pixels, int count, Ink ink);

private:
    struct Edge {
        float distance;  // Below 0 inside.
        Vector2 outward;
    };
    struct Sample {
        Ink ink;
        int gap = 0;           // Outside: so many pixels on, the shape may begin.
        bool isInner = false;  // From here to the like pixel at the other end, only the gradient changes anything.
    };

    template <bool kIsUpright>
    void Paint(const PlaneRow& row) const;
    template <bool kIsUpright>
    Sample SampleAt(const PlaneRow& row, int column) const;
    Edge EdgeFrom(Vector2 place, const Unprojection& back) const;

    const Brush& brush_;
    bool isUprightBox_;
    Ink upper_, lower_, rim_;
};

}  // namespace gh
