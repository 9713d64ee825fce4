/*
 * Paints one row of a shape from both ends towards the middle. PaintEnd takes four samples at a
 * time from SamplesAt, which leads pixels back to the plane and gets their distance to the edge
 * from EdgeFrom. It stops at the first inner pixel, and Paint fills what is left between the two
 * ends with one ink or a blend of two. This holds only for convex shapes, whose rows have one
 * piece.
 */
#include "engine/display/ShapeRows.h"

#include <algorithm>
#include <cmath>

namespace gh {
namespace {

using Floats = Inks::Floats;
using Ints = Inks::Ints;

[[gnu::always_inline]] inline Floats Hypotenuse(Floats a, Floats b) {
    return __builtin_elementwise_sqrt(a * a + b * b);
}

[[gnu::always_inline]] inline Floats Unit(Floats value) {
    // NaN fails the first test and becomes 0, and infinity becomes 1, so a later conversion to
    // whole numbers stays in range.
    return value > 0 ? (value < 1 ? value : Floats(1)) : Floats(0);
}

[[gnu::always_inline]] inline Floats Form(const Vector3& form, Floats x, float y) {
    return form.x * x + form.y * y + form.z;
}

[[gnu::always_inline]] inline Ints Truncated(Floats value) {
    return __builtin_convertvector(value, Ints);
}

[[gnu::always_inline]] inline Inks::Channels Weights(Floats shares) {
    return Inks::Weights(Truncated(Unit(shares) * Ink::kWhole));
}

}  // namespace

ShapeRows::ShapeRows(const Brush& brush, bool isUprightBox)
    : brush_(brush),
      isUprightBox_(isUprightBox),
      upper_(Ink::Of(brush.upper)),
      lower_(Ink::Of(brush.lower)),
      rim_(Ink::Of(brush.rim)) {}

GH_PIXEL_LOOP void ShapeRows::Run(uint8_t* pixels, int count, Ink ink) {
    if (ink.Alpha() == 255) {
        for (int i = 0; i < count; ++i) std::memcpy(pixels + i * 4, &ink.bits, 4);
    } else if (ink.Alpha() > 0) {
        const Inks inks = Inks::Of(Inks::Pixels(ink.bits));
        // The last group may have fewer than four pixels, so it is told how many are left. A count
        // of 0 or less paints nothing.
        for (int i = 0; i < count; i += Inks::kCount) inks.PaintOn(pixels + i * 4, count - i);
    }
}

void ShapeRows::operator()(const PlaneRow& row) const {
    // Chosen once per row, so that an upright box, which lies on the screen's own plane, is spared
    // the perspective in each sample.
    isUprightBox_ ? Paint<true>(row) : Paint<false>(row);
}

template <bool kIsUpright>
GH_PIXEL_LOOP void ShapeRows::Paint(const PlaneRow& row) const {
    // Where its ink changes along the row, that depends on both its ends.
    const bool isSlanted = upper_.bits != lower_.bits && (row.back.upward.x != 0 || row.back.depth.x != 0);
    // A slanted gradient is measured over the full row. Measured between from and to, which may be
    // only part of it, the inks would depend on which part is painted and show seams.
    int left = isSlanted ? row.first : row.from, right = isSlanted ? row.last : row.to;
    // PaintEnd moves left and right to the first inner pixel from each side.
    const std::optional<Ink> from = PaintEnd<kIsUpright>(row, left, right);
    if (!from) return;
    const Ink to = PaintEnd<kIsUpright>(row, right, left).value_or(*from);
    const int count = right - left + 1, begin = std::max(left, row.from), end = std::min(right, row.to) + 1;
    if (from->bits == to.bits) return Run(row.pixels + begin * 4, end - begin, to);
    for (int i = begin; i < end; ++i) {
        // Over four pixels the shares of the far ink are 0, 1/4, 1/2 and 3/4.
        from->Towards(to, (i - left) * Ink::kWhole / count).PaintOn(row.pixels + i * 4);
    }
}

// Goes on from one end until only the gradient changes anything, and answers the ink there. None when the row is done.
template <bool kIsUpright>
[[gnu::always_inline]] GH_PIXEL_LOOP inline std::optional<Ink> ShapeRows::PaintEnd(const PlaneRow& row, int& column,
                                                                                   int end) const {
    const int step = column <= end ? 1 : -1;
    const auto isWanted = [&](int place) { return place >= row.from && place <= row.to; };
    for (bool hasBegun = false; (end - column) * step >= 0;) {
        const Samples samples = SamplesAt<kIsUpright>(row, column, step);
        const int count = std::min((end - column) * step + 1, Inks::kCount);
        const int last = column + (count - 1) * step;
        // The quick way, for four pixels that are all wanted, inside and still part of the edge.
        if (count == Inks::kCount && isWanted(column) && isWanted(last) &&
            !__builtin_reduce_or(samples.gap | samples.isInner)) {
            // Going left, the first sample is the rightmost pixel, so the four are reversed and
            // written from the lowest column.
            Inks::Of(step > 0 ? samples.inks : samples.inks.wzyx).PaintOn(row.pixels + std::min(column, last) * 4);
            column = last + step;
            hasBegun = true;
            continue;
        }
        for (int i = 0; i < count; ++i) {
            const bool isOutside = samples.gap[i] > 0;
            // Outside again after the inside: a convex shape does not come back in this row.
            if (isOutside && hasBegun) return std::nullopt;
            hasBegun = !isOutside;
            const Ink ink{samples.inks[i]};
            // The column stays on this unpainted pixel, where Paint begins its run.
            if (samples.isInner[i]) return ink;
            if (!isOutside && isWanted(column)) ink.PaintOn(row.pixels + column * 4);
            // Only the last sample's gap is used for a leap, as the ones before it are already at
            // hand.
            column += step * (i == Inks::kCount - 1 ? std::max(samples.gap[i], 1) : 1);
        }
    }
    return std::nullopt;
}

[[gnu::always_inline]] GH_PIXEL_LOOP inline ShapeRows::Edge ShapeRows::EdgeFrom(Places place,
                                                                                const Unprojection& back) const {
    const Vector2 half = back.half;
    // Folds the place into one quarter by symmetry; the signs turn the outward direction back.
    const Floats sideX = place.x < 0 ? Floats(-1) : Floats(1), sideY = place.y < 0 ? Floats(-1) : Floats(1);
    if (brush_.shape == PlateShape::Box) {
        const float radius = std::min(brush_.corner, std::min(half.x, half.y));
        const Floats x = place.x * sideX - half.x + radius, y = place.y * sideY - half.y + radius;
        const Floats length = Hypotenuse(x, y), perLength = 1 / length;
        // Beside a straight side the larger overhang counts, and only past both does the corner's
        // circle. With half (10, 5) and radius 2, place (9, 0) gives x = 1 and y = -3, so the
        // distance is 1 - 2 = -1.
        const Ints isStraight = (x <= 0) | (y <= 0), isBeside = x > y;
        return {isStraight ? (isBeside ? x : y) - radius : length - radius,
                {isStraight ? (isBeside ? sideX : Floats(0)) : sideX * x * perLength,
                 isStraight ? (isBeside ? Floats(0) : sideY) : sideY * y * perLength}};
    }
    if (brush_.shape == PlateShape::Triangle) {
        const float perLength = 1 / std::sqrt(4 * half.y * half.y + half.x * half.x);
        // The slope runs from the tip at the top middle to a lower corner. For half (3, 2) its
        // outward direction is (0.8, 0.6), and the middle lies 1.2 inside it and 2 above the base,
        // so -1.2 is the distance.
        const Places outward{sideX * 2 * half.y * perLength, Floats(half.x * perLength)};
        const Floats fromSlope = place.x * outward.x + (place.y - half.y) * outward.y, fromBase = -place.y - half.y;
        const Ints isBeside = fromSlope > fromBase;
        return {isBeside ? fromSlope : fromBase, {isBeside ? outward.x : Floats(0), isBeside ? outward.y : Floats(-1)}};
    }
    const Floats x = place.x * back.perHalf.x, y = place.y * back.perHalf.y, share = Hypotenuse(x, y);
    const Floats slope = Hypotenuse(x * back.perHalf.x, y * back.perHalf.y);
    const Floats perSlope = 1 / slope;
    const Ints isOff = slope > 0;
    // The share of the way to the edge, less 1, over its own slope: exact for a circle, near
    // enough at the edge of an ellipse. In a circle of radius 10, place (5, 0) gives -0.5 * 0.5 /
    // 0.05 = -5. The very middle has no slope and gets a fixed answer.
    return {isOff ? (share - 1) * share * perSlope : Floats(-std::min(half.x, half.y)),
            {isOff ? x * back.perHalf.x * perSlope : Floats(1), isOff ? y * back.perHalf.y * perSlope : Floats(0)}};
}

template <bool kIsUpright>
[[gnu::always_inline]] GH_PIXEL_LOOP inline ShapeRows::Samples ShapeRows::SamplesAt(const PlaneRow& row, int column,
                                                                                    int step) const {
    const auto& [across, upward, depth, half, perHalf] = row.back;
    // Samples lie in the middle of pixels: from column 10 leftwards 10.5, 9.5, 8.5 and 7.5.
    const Floats x = __builtin_convertvector(column + step * Ints{0, 1, 2, 3}, Floats) + 0.5f;
    const Floats scale = kIsUpright ? Floats(1) : 1 / Form(depth, x, row.y);
    const Places place{Form(across, x, row.y) * scale, Form(upward, x, row.y) * scale};
    const auto [distance, outward] = EdgeFrom(place, row.back);

    // How fast the distance changes from pixel to pixel.
    Floats alongRow = outward.x, pixelsPerUnit = 1;
    if constexpr (!kIsUpright) {
        // The quotient rule, since each place is a form divided by depth.
        alongRow = (outward.x * (across.x - place.x * depth.x) + outward.y * (upward.x - place.y * depth.x)) * scale;
        const Floats upRows =
            (outward.x * (across.y - place.x * depth.y) + outward.y * (upward.y - place.y * depth.y)) * scale;
        pixelsPerUnit = 1 / Hypotenuse(alongRow, upRows);
    }

    // A convex shape lies wholly behind the tangent, so the way to that can be skipped.
    constexpr float kLongestSkip = 1024;
    // Pixels past the outer end of the soft edge, which reaches half its width to either side.
    const Floats beyond = distance * pixelsPerUnit - brush_.edgePixels / 2;
    const Floats way = beyond / (__builtin_elementwise_abs(alongRow) * pixelsPerUnit);
    // A little short of the tangent, as a reserve for rounding. An upright box that starts at 50
    // with an edge of 1 lies 39 pixels from the sample at 10.5; 0.95 of that is 37, so the gap is
    // 38. Along a row parallel to the tangent the way is infinite and the cap holds.
    const Ints gap = 1 + Truncated(Unit(way / kLongestSkip) * kLongestSkip * 0.95f);

    const Floats covered = Unit(-beyond / brush_.edgePixels);
    const Floats onRim = rim_.Alpha() ? Unit(0.5f + (distance + brush_.rimWidth) * pixelsPerUnit) : Floats(0);
    // From 0 at the bottom of the shape to 1 at its top.
    const Inks fill = Inks::Of(lower_.bits).Towards(Inks::Of(upper_.bits), Weights(0.5f + place.y * perHalf.y / 2));
    const Inks ink = Inks::Of(rim_.bits).Times(Weights(onRim)).Over(fill);
    Ints isInner = (covered == 1) & (onRim * Ink::kWhole < 1);
    if (kIsUpright) {
        // Between the corners and side rims of an upright box the ink depends on the height alone,
        // so even its top and bottom edges are plain runs.
        const float straight = half.x - brush_.corner - brush_.rimWidth - brush_.edgePixels;
        isInner |= __builtin_elementwise_abs(place.x) < straight;
    }
    // The smooth step eases both ends of the edge: a quarter covered gives about 0.16, a half
    // stays 0.5.
    return {ink.Times(Weights(covered * covered * (3 - 2 * covered))).Bits(), beyond > 0 ? gap : Ints(0), isInner};
}

}  // namespace gh
