#pragma once

#include <optional>

#include "engine/display/Brush.h"
#include "engine/display/Inks.h"
#include "engine/display/PlaneRow.h"

namespace gh {

// Paints a shape row by row. All shapes are convex, so only the ends of a row are worked out pixel by pixel, four at
// once, from their distance to the edge; what lies between is a plain run.
class ShapeRows {
public:
    ShapeRows(const Brush& brush, bool isUprightBox);
    void operator()(const PlaneRow& row) const;

    static void Run(uint8_t* pixels, int count, Ink ink);

private:
    using Floats = Inks::Floats;
    using Ints = Inks::Ints;

    struct Places {
        Floats x, y;
    };
    struct Edge {
        Floats distance;  // Below 0 inside.
        Places outward;
    };
    struct Samples {
        Inks::Pixels inks;
        Ints gap;      // Outside: so many pixels on, the shape may begin.
        Ints isInner;  // From here to the like pixel at the other end, only the gradient changes anything.
    };

    template <bool kIsUpright>
    void Paint(const PlaneRow& row) const;
    template <bool kIsUpright>
    std::optional<Ink> PaintEnd(const PlaneRow& row, int& column, int end) const;
    template <bool kIsUpright>
    Samples SamplesAt(const PlaneRow& row, int column, int step) const;
    Edge EdgeFrom(Places place, const Unprojection& back) const;

    Brush brush_;
    bool isUprightBox_;
    Ink upper_, lower_, rim_;
};

}  // namespace gh
