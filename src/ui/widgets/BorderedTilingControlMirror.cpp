/*
 * Brings a bordered sprite's settings into range and copies what its mesh depends on, so that
 * comparing two copies tells whether a rebuild is due.
 */
#include "ui/widgets/BorderedTilingControlMirror.h"

#include <algorithm>

#include "engine/controls/Area.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

constexpr float kLeastSizePerTexel = 0.001f;

void Raise(Vector2& value, float least) {
    value = {std::max(value.x, least), std::max(value.y, least)};
}

}  // namespace

void BorderedTilingControlMirror::Validate(IBorderedTilingSprite& sprite) {
    Sprite& picture = sprite.AsSprite();
    if (picture.IsManaged()) SpriteBatch::Release(picture);
    picture.pixelPerfect = false;
    // Comes before the raising below, so that a size derived from pixels is held to the minimum
    // too.
    if (sprite.PixelPerTexel) sprite.SizePerTexel = Vector2{1, 1} * sprite.SizePerPixel();
    Raise(sprite.TopLeftBorder, 0);
    Raise(sprite.BottomRightBorder, 0);
    // Tile sizes are multiples of this; at 0 a tile would have no extent.
    Raise(sprite.SizePerTexel, kLeastSizePerTexel);
}

void BorderedTilingControlMirror::Mirror(IBorderedTilingSprite& sprite) {
    const Sprite& picture = sprite.AsSprite();
    const Texture* texture = picture.CurrentTexture().get();
    tiling = sprite;
    area = shownArea = Flat(picture.LocalBounds());
    // The window is given in world space and has to be brought into the sprite's before the two
    // can be intersected.
    if (const auto window = picture.ClipRect()) shownArea = area.Intersection(RectFromWorld(picture.Object(), *window));
    depth = picture.offset.z;
    frame = sprite.UnclippedUVRect();
    // Without a texture the size is 0, which makes RebuildMesh leave the mesh empty.
    textureSize =
        texture ? Vector2{static_cast<float>(texture->width), static_cast<float>(texture->height)} : Vector2{};
}

bool BorderedTilingControlMirror::DidChange(IBorderedTilingSprite& sprite) const {
    BorderedTilingControlMirror now;
    now.Mirror(sprite);
    return now != *this;
}

}  // namespace gh
