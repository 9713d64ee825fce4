#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/controls/Graphic.h"
#include "engine/view/PlateLook.h"

namespace gh {

class SpriteBatch;
class Texture;

// A rectangle with a picture:  sprite 120x80 picture=gold
class Sprite : public Graphic {
public:
    float width = 100, height = 100;  // A negative one mirrors the picture.
    bool hasOwnSize = false;          // The template or SetSize gave one; otherwise the automatic layout may choose.
    Vector3 offset;
    std::string picture;  // What it shows when it has no texture: a sign, or the name of one.
    std::optional<PlateLook> look;
    // What stands for the frame of an atlas that has no pixels: a sign, on a plate unless that is clear.
    std::string frameSign;
    Color framePlate = Color::Clear();
    Rect frame{0, 0, 1, 1};  // The part of its texture that it shows, in shares, y upwards.
    float visibleShare = 1;  // Of its height, from the top; the rest is cut off.
    bool autoSize = false;   // It takes the size of each frame that is set in pixels.
    bool pixelPerfect = false;

    Vector2 Size() const { return {width, height}; }
    void SetSize(float newWidth, float newHeight);  // Switches both kinds of automatic sizing off.
    void SetSize(Vector2 size) { SetSize(size.x, size.y); }

    const std::shared_ptr<Texture>& CurrentTexture() const { return CurrentMaterial().mainTexture; }
    void SetTexture(std::shared_ptr<Texture> texture);  // For this sprite alone. May be none.
    // In pixels from the texture's upper left corner. Without a texture the frame stays.
    void SetPixelFrame(const Rect& pixels);

    bool IsManaged() const;  // Whether a batch draws it.
    const SpriteBatch* Batch() const;

    Bounds LocalBounds() const override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

protected:
    // Answers whether the word is one of this class.
    virtual bool ReadWord(const TemplateWord& word);

private:
    friend class SpriteBatch;

    Ref<SpriteBatch> batch_;
};

}  // namespace gh
