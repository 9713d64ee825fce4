/*
 * Holds the size and texture frame of a picture rectangle and reads them from template words. A
 * size given by SetSize or a word sets hasOwnSize; SetPixelFrame changes the size only while one
 * of the automatic modes is on. Batch membership is only read here, as SpriteBatch writes it.
 */
#include "engine/controls/Sprite.h"

#include <cmath>

#include "engine/controls/SpriteBatch.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Texture.h"

namespace gh {
namespace {

const TemplateComponent<Sprite> registered("sprite");

}  // namespace

void Sprite::SetSize(float newWidth, float newHeight) {
    width = newWidth;
    height = newHeight;
    hasOwnSize = true;
    autoSize = pixelPerfect = false;
}

void Sprite::SetTexture(std::shared_ptr<Texture> texture) {
    OwnMaterial().mainTexture = std::move(texture);
}

void Sprite::SetPixelFrame(const Rect& pixels) {
    // Comes before the texture check, so the size is taken even when there is no texture.
    if (autoSize || pixelPerfect) {
        width = pixels.width;
        height = pixels.height;
    }
    const Texture* texture = CurrentTexture().get();
    if (!texture || texture->width <= 0 || texture->height <= 0) return;
    // Pixels count from the top and shares from the bottom. In a texture of 100x200, the pixels
    // 10, 20 with size 50x40 become 0.1, 0.7 with size 0.5x0.2.
    frame = {pixels.x / texture->width, 1 - (pixels.y + pixels.height) / texture->height, pixels.width / texture->width,
             pixels.height / texture->height};
}

bool Sprite::IsManaged() const {
    return batch_;
}

const SpriteBatch* Sprite::Batch() const {
    return batch_;
}

Bounds Sprite::LocalBounds() const {
    const Vector2 center = -AnchorPoint(anchor, Size());
    // Mirrored sprites have negative sizes, but bounds need positive ones.
    return {offset + Vector3{center.x, center.y, 0}, {std::abs(width), std::abs(height), 0}};
}

void Sprite::Fields(FieldList& field) {
    Graphic::Fields(field);
    field.Copied(width);
    field.Copied(height);
    field.Copied(hasOwnSize);
    field("offset", offset);
    field("picture", picture);
    field.Copied(look);
    field.Copied(frameSign);
    field.Copied(framePlate);
    field("frame", frame);
    field("visibleShare", visibleShare);
    field("autoSize", autoSize);
    field("pixelPerfect", pixelPerfect);
}

void Sprite::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        if (!ReadWord(word)) word.Refuse();
    }
}

bool Sprite::ReadWord(const TemplateWord& word) {
    const auto size = word.AsSize();
    if (!size) return PlateLook::ReadWord(word, look) || ReadMaterialWord(word);
    width = size->x;
    height = size->y;
    // The assignment also answers that the word was taken.
    return hasOwnSize = true;
}

}  // namespace gh
