#include "engine/display/ShapeRows.h"

#include <algorithm>
#include <cmath>

namespace gh {
namespace {

float Hypotenuse(float a, float b) {
    return std::sqrt(a * a + b * b);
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
        for (int i = 0; i < count; ++i) ink.PaintOn(pixels + i * 4);
    }
}

void ShapeRows::operator()(const PlaneRow& row) const {
    isUprightBox_ ? Paint<true>(row) : Paint<false>(row);
}

// Only outside the shape does the next pixel to look at follow from the last, so the processor can work on several.
template <bool kIsUpright>
GH_PIXEL_LOOP void ShapeRows::Paint(const PlaneRow& row) const {
    int left = row.first, right = row.last;
    Sample from = SampleAt<kIsUpright>(row, left);
    while (from.gap > 0) {
        if ((left += from.gap) > right) return;
        from = SampleAt<kIsUpright>(row, left);
    }
    for (; !from.isInner; from = SampleAt<kIsUpright>(row, left)) {
        from.ink.PaintOn(row.pixels + left * 4);
        if (from.gap > 0 || ++left > right) return;
    }

    Sample to = SampleAt<kIsUpright>(row, right);
    for (; to.gap > 0 && right > left; to = SampleAt<kIsUpright>(row, right)) right = std::max(right - to.gap, left);
    for (; !to.isInner && right > left; to = SampleAt<kIsUpright>(row, --right)) to.ink.PaintOn(row.pixels + right * 4);

    const int count = right - left + 1;
    if (from.ink.bits == to.ink.bits) return Run(row.pixels + left * 4, count, from.ink);
    for (int i = 0; i < count; ++i)
        from.ink.Towards(to.ink, i * Ink::kWhole / count).PaintOn(row.pixels + (left + i) * 4);
}

[[gnu::always_inline]] GH_PIXEL_LOOP inline ShapeRows::Edge ShapeRows::EdgeFrom(Vector2 place,
                                                                                const Unprojection& back) const {
    const Vector2 half = back.half;
    const float sideX = place.x < 0 ? -1 : 1, sideY = place.y < 0 ? -1 : 1;
    if (brush_.shape == PlateShape::Box) {
        const float radius = std::min(brush_.corner, std::min(half.x, half.y));
        const float x = place.x * sideX - half.x + radius, y = place.y * sideY - half.y + radius;
        if (x <= 0 || y <= 0) return x > y ? Edge{x - radius, {sideX, 0}} : Edge{y - radius, {0, sideY}};
        const float length = Hypotenuse(x, y), perLength = 1 / length;
        return {length - radius, {sideX * x * perLength, sideY * y * perLength}};
    }
    if (brush_.shape == PlateShape::Triangle) {
        const float perLength = 1 / Hypotenuse(2 * half.y, half.x);
        const Vector2 outward{sideX * 2 * half.y * perLength, half.x * perLength};
        const float fromSlope = place.x * outward.x + (place.y - half.y) * outward.y, fromBase = -place.y - half.y;
        return fromSlope > fromBase ? Edge{fromSlope, outward} : Edge{fromBase, {0, -1}};
    }
    const float x = place.x * back.perHalf.x, y = place.y * back.perHalf.y, share = Hypotenuse(x, y);
    const float slope = Hypotenuse(x * back.perHalf.x, y * back.perHalf.y);
    if (!(slope > 0)) return {-std::min(half.x, half.y), {1, 0}};
    const float perSlope = 1 / slope;
    return {(share - 1) * share * perSlope, {x * back.perHalf.x * perSlope, y * back.perHalf.y * perSlope}};
}

template <bool kIsUpright>
[[gnu::always_inline]] GH_PIXEL_LOOP inline ShapeRows::Sample ShapeRows::SampleAt(const PlaneRow& row,
                                                                                  int column) const {
    const auto& [across, upward, depth, half, perHalf] = row.back;
    const float x = static_cast<float>(column) + 0.5f, scale = kIsUpright ? 1 : 1 / Unprojection::Form(depth, x, row.y);
    const Vector2 place{Unprojection::Form(across, x, row.y) * scale, Unprojection::Form(upward, x, row.y) * scale};
    const auto [distance, outward] = EdgeFrom(place, row.back);

    // How fast the distance changes from pixel to pixel.
    float alongRow = outward.x, pixelsPerUnit = 1;
    if constexpr (!kIsUpright) {
        alongRow = (outward.x * (across.x - place.x * depth.x) + outward.y * (upward.x - place.y * depth.x)) * scale;
        const float upRows =
            (outward.x * (across.y - place.x * depth.y) + outward.y * (upward.y - place.y * depth.y)) * scale;
        pixelsPerUnit = 1 / Hypotenuse(alongRow, upRows);
    }

    // A convex shape lies wholly behind the tangent, so the way to that can be skipped.
    constexpr float kLongestSkip = 1024;
    const float beyond = distance * pixelsPerUnit - brush_.edgePixels / 2;
    if (beyond > 0) {
        const float way = beyond / (std::abs(alongRow) * pixelsPerUnit);
        return {{}, 1 + static_cast<int>(Ink::Unit(way / kLongestSkip) * kLongestSkip * 0.95f)};
    }

    const float covered = Ink::Unit(-beyond / brush_.edgePixels);
    const uint32_t onRim = rim_.Alpha() ? Ink::Weight(0.5f + (distance + brush_.rimWidth) * pixelsPerUnit) : 0;
    const Ink fill = lower_.Towards(upper_, Ink::Weight(0.5f + place.y * perHalf.y / 2));
    const bool isOnStraight =
        kIsUpright && std::abs(place.x) < half.x - brush_.corner - brush_.rimWidth - brush_.edgePixels;
    return {rim_.Times(onRim).Over(fill).Times(Ink::Weight(covered * covered * (3 - 2 * covered))), 0,
            isOnStraight || (covered == 1 && onRim == 0)};
}

}  // namespace gh
