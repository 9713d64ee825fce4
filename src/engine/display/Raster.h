#pragma once

#include <cstdint>

#include "engine/base/Math.h"
#include "engine/codes/Png.h"
#include "engine/view/PlateLook.h"

namespace gh {

class Stamp;
class Texture;
struct GlyphImage;
struct Plane;
struct Shade;

// A shape with smooth edges and how it is filled. Lengths are those of the plane that it is drawn on.
struct Brush {
    PlateShape shape = PlateShape::Box;
    float corner = 0;
    Color upper, lower = upper;
    Color rim = Color::Clear();
    float rimWidth = 0;
    float edgePixels = 1;  // Over how many the edge fades.
};

// Draws into an opaque image in software. Places are screen pixels from the bottom left; nothing leaves the clip.
class Raster {
public:
    Rect clip;

    // Begins a black picture of this size. Keeps the memory of the last one.
    void Begin(int width, int height);
    const Image& Picture() const { return image_; }

    void Fill(const Rect& area, Color color);
    void Draw(const Plane& plane, const Rect& local, const Brush& brush);
    void Draw(const Plane& plane, const Rect& local, const Stamp& stamp, const Shade& shade);
    // Stretches the part `uv` of a texture that has pixels over the area.
    void Blit(const Rect& area, const Texture& texture, const Rect& uv, Color tint);
    void Letter(const GlyphImage& glyph, Vector2 pen, Color color);  // The pen stands on the base line.

private:
    // Columns and rows of the image, from the top left, the ends left out.
    struct Box {
        int left, top, right, bottom;
    };

    Box ToBox(const Rect& area) const;
    Box Visible(Box box) const;
    uint8_t* At(int x, int y);
    // Hands the painter each visible row of a rectangle of the plane: its first pixel, its columns and its height.
    template <class RowPainter>
    void PaintRows(const Plane& plane, const Rect& local, float marginPixels, const RowPainter& painter);

    Image image_;
};

}  // namespace gh
