/*
 * Collects strokes and repaints only the tiles where the picture has changed. Fill, Draw, Blit and
 * Letter turn places into a pixel box and end in Note, which gives each touched tile the stroke's
 * index and a mark of what it looks like. End then asks the tiles which strokes they need and
 * paints rows of tiles in parallel, each stroke in the order noted. Begin must come before the
 * first stroke of a picture and End after its last.
 */
#include "engine/display/Raster.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <thread>

#include "engine/display/Brush.h"
#include "engine/display/Mark.h"
#include "engine/display/Plane.h"
#include "engine/display/Shade.h"
#include "engine/display/Typeface.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

// Far outside any image, and small enough to add and subtract.
int ToPixel(float place) {
    // Halves go up, 2.5 to 3 and -2.5 to -2, so two areas that share an edge round it alike.
    return std::clamp(FloorToInt(place + 0.5), -1'000'000, 1'000'000);
}

Rect OnWholePixels(const Rect& area) {
    const float left = ToPixel(area.x), bottom = ToPixel(area.y);
    // At least one pixel each way, or thin lines would vanish: from 10.2 to 10.4 becomes 10 to 11.
    return {left, bottom, std::max(ToPixel(area.Max().x) - left, 1.f), std::max(ToPixel(area.Max().y) - bottom, 1.f)};
}

// Both images must have the same size, since one offset serves for both.
void CopyBox(const Image& from, Image& to, const PixelBox& box) {
    for (int y = box.top; y < box.bottom; ++y) {
        const size_t first = (static_cast<size_t>(y) * from.width + box.left) * 4;
        std::memcpy(&to.pixels[first], &from.pixels[first], (box.right - box.left) * 4);
    }
}

}  // namespace

void Raster::Begin(int width, int height) {
    // PictureSoFar paints past the tiles, so what they remember no longer fits the image; new
    // tiles remember nothing.
    if (width != image_.width || height != image_.height || paintedSoFar_ > 0) SetSize(width, height);
    paintedSoFar_ = 0;
    for (Tile& tile : tiles_) tile.HideAll();
    strokes_.clear();
    boxes_.clear();
    Typeface::Get().MakeRoom();
    clip = {0, 0, static_cast<float>(width), static_cast<float>(height)};
    // This goes through Note like any stroke and covers the whole picture, so it raises
    // coverCount_ too.
    Fill(clip, Color::Black());
}

void Raster::SetSize(int width, int height) {
    image_.width = width;
    image_.height = height;
    image_.pixels.resize(static_cast<size_t>(width) * height * 4);
    // Gives the ground the size of the image, which CopyBox relies on.
    ground_ = image_;
    tiles_.clear();
    for (int top = 0; top < height; top += Tile::kHeight) {
        for (int left = 0; left < width; left += Tile::kWidth) {
            tiles_.emplace_back(
                PixelBox{left, top, std::min(left + Tile::kWidth, width), std::min(top + Tile::kHeight, height)});
        }
    }
}

void Raster::End() {
    changed_.clear();
    // Filled by all tiles before a helper starts, and only read from then on. The bits of a
    // vector<bool> share bytes, so threads could not write them side by side.
    isNeeded_.assign(strokes_.size(), false);
    for (Tile& tile : tiles_) {
        if (tile.BeginPainting(isNeeded_)) changed_.push_back(tile.Box());
    }
    // Rows are painted side by side, each by whoever is free. A small change is done before help would come.
    const int columns = Columns(), rows = static_cast<int>(tiles_.size()) / columns;
    std::atomic<int> nextRow = 0;
    const auto paintRows = [&] {
        // The atomic step hands each row to just one thread, and rows share no pixels, so painting
        // needs no lock.
        for (int row; (row = nextRow++) < rows;) PaintRow(std::span(tiles_).subspan(row * columns, columns));
    };
    // With more than 400 changed tiles, three helpers join the calling thread.
    constexpr size_t kWorthHelp = 400, kHelpers = 3;
    std::vector<std::jthread> helpers;
    while (changed_.size() > kWorthHelp && helpers.size() < kHelpers) helpers.emplace_back(paintRows);
    paintRows();
    // Destroying a jthread waits for it. All rows must be done before the tiles end the picture,
    // and the helpers use locals of this function by reference.
    helpers.clear();
    for (Tile& tile : tiles_) tile.EndPicture();
}

void Raster::PaintRow(std::span<Tile> tiles) {
    for (const Tile& tile : tiles) {
        // The ground must lie there before the first stroke that the tile still needs.
        if (tile.StartsFromGround()) CopyBox(ground_, image_, tile.Box());
    }
    const PixelBox& first = tiles.front().Box();
    for (size_t stroke = 0; stroke < strokes_.size(); ++stroke) {
        const PixelBox& box = boxes_[stroke];
        // Paint looks at columns only, so strokes that miss this row of tiles are sorted out here.
        if (isNeeded_[stroke] && box.top < first.bottom && box.bottom > first.top) Paint(stroke, tiles);
    }
}

const Image& Raster::PictureSoFar() {
    // Goes on where the last call stopped and paints whole boxes, whatever the tiles think of
    // them.
    for (; paintedSoFar_ < strokes_.size(); ++paintedSoFar_) {
        const PixelBox& box = boxes_[paintedSoFar_];
        std::visit([&](const auto& brush) { brush.Paint(image_, box, box); }, strokes_[paintedSoFar_]);
    }
    return image_;
}

// On neighbouring tiles at once, which is faster.
void Raster::Paint(size_t stroke, std::span<Tile> tiles) {
    // Needed neighbours are joined into one box, which is painted when a tile without need or the
    // end of the row breaks it.
    PixelBox run;
    const auto endRun = [&] {
        if (run.IsEmpty()) return;
        std::visit([&](const auto& brush) { brush.Paint(image_, boxes_[stroke], run); }, strokes_[stroke]);
        run = {};
    };
    const PixelBox& box = boxes_[stroke];
    // The right end is left out of a box, hence the - 1: a box that ends on a tile's border does
    // not touch the next tile. Boxes are never empty here, as Note drops those.
    for (Tile& tile :
         tiles.subspan(box.left / Tile::kWidth, (box.right - 1) / Tile::kWidth - box.left / Tile::kWidth + 1)) {
        if (!tile.Needs(stroke)) {
            endRun();
            continue;
        }
        // The image holds just the strokes before this one here, because the run that still waits
        // has only tiles further left.
        if (tile.IsGroundDone(stroke)) CopyBox(image_, ground_, tile.Box());
        run = run.IsEmpty() ? tile.Box() : PixelBox{run.left, run.top, tile.Box().right, run.bottom};
    }
    endRun();
}

template <class Visitor>
void Raster::ForEachTile(const PixelBox& box, const Visitor& visit) {
    const int columns = Columns();
    for (int row = box.top / Tile::kHeight; row <= (box.bottom - 1) / Tile::kHeight; ++row) {
        for (int column = box.left / Tile::kWidth; column <= (box.right - 1) / Tile::kWidth; ++column) {
            visit(tiles_[row * columns + column]);
        }
    }
}

PixelBox Raster::ToBox(const Rect& area) const {
    // Areas count up from the bottom and boxes down from the top: in an image 100 high, y from 10
    // to 30 gives rows 70 to 90.
    return {ToPixel(area.x), image_.height - ToPixel(area.Max().y), ToPixel(area.Max().x),
            image_.height - ToPixel(area.y)};
}

PixelBox Raster::Visible(const PixelBox& box) const {
    // The clip is open to callers and may reach beyond the image, so the image's own bounds are
    // applied too. ForEachTile and the painting count on that.
    return box.Intersection(ToBox(clip)).Intersection({0, 0, image_.width, image_.height});
}

// The parts are all that the stroke's pixels depend on beside the box.
template <class... Parts>
void Raster::Note(const PixelBox& box, const PixelBox& hidden, const Stroke& stroke, const Parts&... parts) {
    if (box.IsEmpty()) return;
    // Whatever changes the pixels must be among the parts, or a tile may take a changed stroke for
    // the old one and keep its pixels.
    const uint64_t mark = MarkOf(box, parts...);
    const PixelBox covered = hidden.Intersection(box);
    coverCount_ += covered.Contains({0, 0, image_.width, image_.height});
    ForEachTile(box, [&](Tile& tile) {
        // Hiding comes before adding, or the stroke would hide itself as well.
        if (!covered.IsEmpty() && covered.Contains(tile.Box())) tile.HideAll();
        // The size is the index that the stroke gets below, so it must not be pushed before this.
        tile.Add(strokes_.size(), mark);
    });
    strokes_.push_back(stroke);
    boxes_.push_back(box);
}

void Raster::Fill(const Rect& area, Color color) {
    const Ink ink = Ink::Of(color);
    const PixelBox box = Visible(ToBox(area));
    // Clear ink leaves no stroke, and opaque ink hides all that its box covers.
    if (ink.Alpha() > 0) Note(box, ink.IsOpaque() ? box : PixelBox{}, FilledBox{ink}, ink);
}

template <class Rows, class... Parts>
void Raster::NoteOnPlane(const Plane& plane, const Rect& local, float marginPixels, const PixelBox& hidden,
                         const Rows& rows, const Parts&... parts) {
    const Unprojection back(plane, local);
    if (!back.IsSound()) return;
    const Rect area = plane.Around(local);
    // The size grows by twice the margin, since the area grows on both sides of its center.
    const PixelBox box = Visible(ToBox(Rect::Around(area.Center(), area.Size() + Vector2{2, 2} * marginPixels)));
    Note(box, hidden, OnPlane<Rows>{back, marginPixels, rows}, back, parts...);
}

void Raster::Draw(const Plane& plane, const Rect& local, const Brush& brush) {
    if (local.IsEmpty()) return;
    if (brush.shape == PlateShape::Glow) return Draw(plane, local, Stamp::Glow(), {brush.upper});
    if (brush.shape != PlateShape::Box || !plane.IsUpright()) {
        // A soft edge lies half outside the shape, so the margin is half its width. Nothing is
        // hidden, even by opaque colours.
        return NoteOnPlane(plane, local, brush.edgePixels / 2, {}, ShapeRows(brush, false), brush);
    }

    // An upright box lies on whole pixels, so that its edges are crisp and its neighbours leave no seam.
    const auto [wide, high] = plane.PixelsPerUnit();
    // The box is drawn below on the default plane, whose unit is a pixel, so its lengths are
    // converted first.
    Brush inPixels = brush;
    inPixels.corner *= std::min(wide, high);
    inPixels.rimWidth = std::max(std::round(brush.rimWidth * std::min(wide, high)), 1.f);
    const Rect place = OnWholePixels(plane.Around(local));
    const bool isOpaque = Ink::Of(brush.upper).IsOpaque() && Ink::Of(brush.lower).IsOpaque();
    // Only the part inside the round corners and the soft edge hides what is behind it: a corner
    // of 4 with an edge of 1 pixel takes 4 pixels off each side.
    const int softEdge = CeilToInt(inPixels.corner + brush.edgePixels - 1);
    const PixelBox hidden = isOpaque ? ToBox(place).Shrunk(softEdge) : PixelBox{};
    // On whole pixels the nearest outer samples lie half a pixel off. With an edge of 1 that is
    // already its end, so the margin is 0.
    NoteOnPlane({}, place, (brush.edgePixels - 1) / 2, hidden, ShapeRows(inPixels, true), inPixels);
}

void Raster::Draw(const Plane& plane, const Rect& local, const Stamp& stamp, const Shade& shade) {
    // Written this way round, the test drops a NaN too.
    if (!(shade.tint.a > 0)) return;
    const Stamp::Level& picture = stamp.For(local.width * plane.PixelsPerUnit().x);
    // The level's address stands for its pixels in the mark.
    NoteOnPlane(plane, local, 0, {}, StampRows(picture, shade), &picture, shade);
}

void Raster::Blit(const Rect& area, const Texture& texture, const Rect& uv, Color tint) {
    const PixelBox whole = ToBox(area);
    // The whole box goes along beside the visible one, so that clipping cuts the texture instead
    // of squeezing it.
    Note(Visible(whole), {}, StretchedTexture{texture, whole, uv, tint}, texture.number, whole, uv, tint);
}

void Raster::Letter(const GlyphImage& glyph, Vector2 pen, Color color) {
    // The pen is rounded to whole pixels. In an image 100 high, a pen at 20 and a glyph top of 8
    // start the letter at row 72. Left and top stay unclipped, so a cut letter keeps its place.
    const int left = ToPixel(pen.x) + glyph.left, top = image_.height - ToPixel(pen.y) - glyph.top;
    const PixelBox box = Visible({left, top, left + glyph.width, top + glyph.height});
    const Ink ink = Ink::Of(color);
    Note(box, {}, PaintedLetter{glyph, left, top, ink}, glyph.key, left, top, ink);
}

}  // namespace gh
