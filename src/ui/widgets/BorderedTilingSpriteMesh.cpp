/*
 * Divides a bordered sprite into nine regions and fills them with quads. Width and height are
 * handled alike, each as an Axis of three strips, and RebuildMesh pairs the strips of both.
 * AddTiles goes through the tiles of one pair, and ClipAndAddQuad trims each to what is shown. The
 * centre strips view point lists owned by the mesh object, so they are good only until the next
 * rebuild. Colour and winding can change without one.
 */
#include "ui/widgets/BorderedTilingSpriteMesh.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <span>
#include <utility>

namespace gh {
namespace {

// A direction that would need more tiles than this, or whose borders leave no centre, is stretched.
constexpr float kMostTiles = 256;

}  // namespace

// A stretch of the sprite along one axis, the bounds of the tiles that fill it, and their part of the texture.
struct BorderedTilingSpriteMesh::Strip {
    std::array<float, 2> ends;
    std::span<const float> tilePoints;  // Empty for one tile from end to end.
    float uvStart, uvLength;

    // n points bound n - 1 tiles. The span may view this strip's own ends, so the strip must
    // outlive it.
    std::span<const float> Points() const { return tilePoints.empty() ? ends : tilePoints; }
};

// One axis of the sprite: the border at its low end, the centre, and the border at its high end.
struct BorderedTilingSpriteMesh::Axis {
    struct Settings {
        float start, length, uvStart, uvLength;
        float lowBorder, highBorder, offset, texels, sizePerTexel;
        bool stretches;
    };

    Strip low, centre, high;

    Axis(const Settings& s, std::vector<float>& tilePoints) {
        // With 64 texels of size 1, borders of 16 and the whole texture as frame, sizePerUV is 64,
        // each border takes 0.25 of the texture, the centre 0.5, and a centre tile is 32 long.
        const float sizePerUV = s.sizePerTexel * s.texels;
        const float lowUv = s.lowBorder / s.texels, highUv = s.highBorder / s.texels;
        const float centreUv = s.uvLength - lowUv - highUv;
        const float end = s.start + s.length;
        const float innerStart = s.start + lowUv * sizePerUV, innerEnd = end - highUv * sizePerUV;

        tilePoints.clear();
        const float tile = sizePerUV * centreUv;
        // The test for a positive tile must come before the division. A centre that fails either
        // test keeps an empty list and becomes one stretched tile.
        if (!s.stretches && tile > 0 && (innerEnd - innerStart) / tile <= kMostTiles) {
            // fmod keeps the sign of the offset. For a tile of 32, an offset of 40 gives a shift
            // of 8, and -8 becomes 24, so the first tile always begins less than one tile before
            // the centre.
            const float shift = std::fmod(s.offset * s.sizePerTexel, tile);
            const float first = innerStart - (shift < 0 ? shift + tile : shift);
            // Rounded up, so the last tile may reach past the centre; AddTiles cuts it. A centre
            // from 16 to 184 with a shift of 8 starts at 8 and gets 176 / 32 = 5.5, so 6 tiles.
            const int count = std::max(1, CeilToInt((innerEnd - first) / tile));
            for (int i = 0; i <= count; ++i) tilePoints.push_back(first + tile * static_cast<float>(i));
        }
        low = {{s.start, innerStart}, {}, s.uvStart, lowUv};
        centre = {{innerStart, innerEnd}, tilePoints, s.uvStart + lowUv, centreUv};
        high = {{innerEnd, end}, {}, s.uvStart + s.uvLength - highUv, highUv};
    }
};

void BorderedTilingSpriteMesh::RebuildMesh(const BorderedTilingControlMirror& sprite) {
    mesh_.Clear();
    // Bound in the order of the mirror's members: clip is shownArea, uv is frame, texels is
    // textureSize. A change of order there must be followed here.
    const auto& [tiling, area, clip, depth, uv, texels] = sprite;
    // The mesh has been cleared by now, so it stays empty. The test also keeps Axis from dividing
    // by 0 texels.
    if (texels.x <= 0 || texels.y <= 0 || clip.IsEmpty()) return;

    const Axis x({area.x, area.width, uv.x, uv.width, tiling.TopLeftBorder.x, tiling.BottomRightBorder.x,
                  tiling.TilingOffset.x, texels.x, tiling.SizePerTexel.x, tiling.StretchHorizontally},
                 hTilePoints);
    // y grows upwards, so the low end takes the bottom border and the high end the top one.
    const Axis y({area.y, area.height, uv.y, uv.height, tiling.BottomRightBorder.y, tiling.TopLeftBorder.y,
                  tiling.TilingOffset.y, texels.y, tiling.SizePerTexel.y, tiling.StretchVertically},
                 vTilePoints);
    const std::pair<const Strip&, const Strip&> border[] = {
        {x.low, y.low},    {x.low, y.high},    {x.high, y.high},   {x.high, y.low},
        {x.low, y.centre}, {x.centre, y.high}, {x.high, y.centre}, {x.centre, y.low},
    };
    for (const auto& [across, up] : border) AddTiles(across, up, clip, depth);
    if (tiling.HasCenter) AddTiles(x.centre, y.centre, clip, depth);
    mesh_.colors.assign(mesh_.vertices.size(), color_);
}

void BorderedTilingSpriteMesh::AddTiles(const Strip& across, const Strip& up, const Rect& clip, float depth) {
    const Rect region{across.ends[0], up.ends[0], across.ends[1] - across.ends[0], up.ends[1] - up.ends[0]};
    const Rect texture{across.uvStart, up.uvStart, across.uvLength, up.uvLength};
    // Outer tiles may stick out of their region, so the region cuts them as well as the clip.
    const Rect shown = region.Intersection(clip);
    const std::span<const float> xs = across.Points(), ys = up.Points();
    for (size_t i = 1; i < xs.size(); ++i) {
        for (size_t j = 1; j < ys.size(); ++j) {
            ClipAndAddQuad({xs[i - 1], ys[j - 1], xs[i] - xs[i - 1], ys[j] - ys[j - 1]}, texture, shown, depth);
        }
    }
}

void BorderedTilingSpriteMesh::ClipAndAddQuad(const Rect& position, const Rect& texture, const Rect& clip,
                                              float depth) {
    const Rect quad = position.Intersection(clip);
    if (quad.IsEmpty()) return;
    const int first = static_cast<int>(mesh_.vertices.size());
    const Vector2 low = quad.Min(), high = quad.Max();
    // Corners are numbered 0 upper left, 1 lower left, 2 lower right, 3 upper right; the index
    // lists below rely on this order.
    for (const Vector2 corner : {Vector2{low.x, high.y}, low, Vector2{high.x, low.y}, high}) {
        mesh_.vertices.push_back({corner.x, corner.y, depth});
        // Measured from the uncut tile: if 24 of its 32 remain, the quad gets 0.75 of the texture
        // part instead of a squeezed whole.
        mesh_.uv.push_back({texture.x + (corner.x - position.x) * texture.width / position.width,
                            texture.y + (corner.y - position.y) * texture.height / position.height});
    }
    constexpr std::array kClockwise{0, 3, 1, 3, 2, 1}, kCounterClockwise{0, 1, 3, 3, 1, 2};
    for (const int corner : winding_ == Winding::Clockwise ? kClockwise : kCounterClockwise) {
        mesh_.triangles.push_back(first + corner);
    }
}

void BorderedTilingSpriteMesh::UpdateColors(Color color) {
    if (std::exchange(color_, color) != color) std::ranges::fill(mesh_.colors, color);
}

void BorderedTilingSpriteMesh::SetWindingOrder(Winding winding) {
    if (std::exchange(winding_, winding) == winding) return;
    for (size_t first = 0; first < mesh_.triangles.size(); first += 3) {
        // Swapping two corners of a triangle turns it round, which gives just the other index list
        // of ClipAndAddQuad.
        std::swap(mesh_.triangles[first + 1], mesh_.triangles[first + 2]);
    }
}

}  // namespace gh
