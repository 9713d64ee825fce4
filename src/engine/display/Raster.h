#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "engine/codes/Png.h"
#include "engine/display/Stroke.h"
#include "engine/display/Tile.h"

namespace gh {

class Stamp;
class Texture;
struct Brush;
struct GlyphImage;
struct Plane;
struct Shade;

// Paints opaque pictures in software, one after another. What is drawn is only noted as strokes at first. The end of
// the picture paints them where it differs from the last one, and leaves out what is hidden. Places are screen pixels
// from the bottom left; nothing leaves the clip.
class Raster {
public:
    Rect clip;

    void Begin(int width, int height);  // With a black picture. One that has not ended is forgotten.
    void End();
    const Image& Picture() const { return image_; }
    const Image& PictureSoFar();  // Paints all that is drawn up to here. The next picture then starts afresh.
    const std::vector<PixelBox>& Changed() const { return changed_; }  // The parts that the last end has painted.

    void Fill(const Rect& area, Color color);
    void Draw(const Plane& plane, const Rect& local, const Brush& brush);
    void Draw(const Plane& plane, const Rect& local, const Stamp& stamp, const Shade& shade);
    // Stretches the part `uv` of a texture that has pixels over the area.
    void Blit(const Rect& area, const Texture& texture, const Rect& uv, Color tint);
    void Letter(const GlyphImage& glyph, Vector2 pen, Color color);  // The pen stands on the base line.
    int CoverCount() const { return coverCount_; }                   // How many strokes have hidden all before them.

private:
    void SetSize(int width, int height);
    int Columns() const { return (image_.width + Tile::kWidth - 1) / Tile::kWidth; }
    void PaintRow(std::span<Tile> tiles);
    void Paint(size_t stroke, std::span<Tile> tiles);
    template <class Visitor>
    void ForEachTile(const PixelBox& box, const Visitor& visit);
    PixelBox ToBox(const Rect& area) const;
    PixelBox Visible(const PixelBox& box) const;
    template <class Rows, class... Parts>
    void NoteOnPlane(const Plane& plane, const Rect& local, float marginPixels, const PixelBox& hidden,
                     const Rows& rows, const Parts&... parts);
    template <class... Parts>
    void Note(const PixelBox& box, const PixelBox& hidden, const Stroke& stroke, const Parts&... parts);

    Image image_, ground_;     // The ground of each tile.
    std::vector<Tile> tiles_;  // Row by row from the top.
    std::vector<PixelBox> changed_;

    std::vector<Stroke> strokes_;
    std::vector<PixelBox> boxes_;  // What each stroke may touch.
    std::vector<bool> isNeeded_;   // Whether any tile must paint it.
    int coverCount_ = 0;
    size_t paintedSoFar_ = 0;
};

}  // namespace gh
