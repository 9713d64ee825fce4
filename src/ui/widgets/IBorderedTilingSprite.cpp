/*
 * Gives a tiled sprite its texture frame, the size of a screen pixel in its world, and the
 * template fields of its tiling.
 */
#include "ui/widgets/IBorderedTilingSprite.h"

#include "engine/controls/Sprite.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Camera.h"

namespace gh {

Rect IBorderedTilingSprite::UnclippedUVRect() {
    return AsSprite().frame;
}

float IBorderedTilingSprite::SizePerPixel() {
    const GameObject& object = AsSprite().Object();
    const Camera* camera = Camera::TopmostSeeing(object.layer);
    // The scale is taken at the object's own depth, since under a perspective camera a pixel
    // covers more of the world farther away. If no camera sees its layer, a pixel counts as one
    // unit.
    return camera ? camera->WorldUnitsPerPixel(camera->WorldToScreenPoint(object.Position()).z) : 1;
}

void IBorderedTilingSprite::TilingFields(FieldList& field) {
    field("stretchHorizontally", StretchHorizontally);
    field("stretchVertically", StretchVertically);
    field("topLeftBorder", TopLeftBorder);
    field("bottomRightBorder", BottomRightBorder);
    field("tilingOffset", TilingOffset);
    field("hasCenter", HasCenter);
    field("sizePerTexel", SizePerTexel);
    field("pixelPerTexel", PixelPerTexel);
}

}  // namespace gh
