#pragma once

#include <cstdint>

#include "engine/base/Math.h"
#include "engine/codes/Png.h"

namespace gh {

class Texture;

// Draws into an opaque image in software. Places are screen pixels from the bottom left; nothing leaves the clip.
class Raster {
public:
    Rect clip;

    // Begins a black picture of this size. Keeps the memory of the last one.
    void Begin(int width, int height);
    const Image& Picture() const { return image_; }

    void Fill(const Rect& area, Color color, float cornerRadius = 0);
    void Outline(const Rect& area, Color color, float thickness = 1);
    // Stretches the part `uv` of a texture that has pixels over the area.
    void Blit(const Rect& area, const Texture& texture, const Rect& uv, Color tint);
    // Draws a character in the middle of the room that it has from the pen on.
    void Letter(char32_t character, Vector2 pen, float room, float size, Color color);

private:
    // Columns and rows of the image, from the top left, the ends left out.
    struct Box {
        int left, top, right, bottom;
    };

    Box ToBox(const Rect& area) const;
    Box Visible(Box box) const;
    uint8_t* At(int x, int y);

    Image image_;
};

}  // namespace gh
