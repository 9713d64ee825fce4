#pragma once

#include "ui/widgets/IBorderedTilingSprite.h"

namespace gh {

// All that the mesh of a bordered sprite follows from, but for its colour. A copy that is kept tells whether the mesh
// is out of date.
struct BorderedTilingControlMirror {
    BorderedTiling tiling;
    Rect area, shownArea;  // In the sprite's space: all of it, and what clipping leaves.
    float depth = 0;
    Rect frame;
    Vector2 textureSize;  // 0 without a texture.

    // Takes the sprite out of any batch, and brings its settings into their ranges.
    static void Validate(IBorderedTilingSprite& sprite);
    void Mirror(IBorderedTilingSprite& sprite);
    bool DidChange(IBorderedTilingSprite& sprite) const;

    bool operator==(const BorderedTilingControlMirror&) const = default;
};

}  // namespace gh
