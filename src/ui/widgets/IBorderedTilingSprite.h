#pragma once

#include "engine/base/Math.h"

namespace gh {

class FieldList;
class Sprite;

// How a small frame is cut into corners that keep their size, and edges and a centre that repeat. Lengths are pixels of
// the texture.
struct BorderedTiling {
    bool StretchHorizontally = false, StretchVertically = false;  // Instead of repeating.
    Vector2 TopLeftBorder;                                        // Left, top.
    Vector2 BottomRightBorder;                                    // Right, bottom.
    Vector2 TilingOffset;
    bool HasCenter = true;
    Vector2 SizePerTexel{1, 1};  // In the sprite's units.
    bool PixelPerTexel = false;  // A pixel of the texture is one of the screen, whatever SizePerTexel was.

    bool operator==(const BorderedTiling&) const = default;
};

// The side of a sprite that is drawn as a bordered tiling.
class IBorderedTilingSprite : public BorderedTiling {
public:
    virtual Sprite& AsSprite() = 0;

    Rect UnclippedUVRect();
    float SizePerPixel();  // World units for a pixel of the screen.

protected:
    ~IBorderedTilingSprite() = default;

    void TilingFields(FieldList& field);
};

}  // namespace gh
