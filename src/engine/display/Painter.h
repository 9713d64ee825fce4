#pragma once

#include <filesystem>
#include <string_view>
#include <vector>

#include "engine/display/Raster.h"
#include "engine/display/Sight.h"

namespace gh {

class MeshRenderer;
class Sprite;
class SpriteControl;
class SpriteText;
class TextMesh;

// Draws what the cameras see, without art: panels in their colours, texts, gauges, and marks for models and effects.
// The window and the pictures of tests show the same.
class Painter {
public:
    // Good until the next call.
    const Image& Paint();

private:
    void PaintOne(const Seen& seen);
    void PaintSprite(const Seen& seen, const Sprite& sprite);
    void PaintPicture(const Seen& seen, const Sprite& sprite, const Texture& texture, Color tint);
    void PaintControlState(const Seen& seen, const SpriteControl& control);
    void PaintLabel(const Seen& seen, const SpriteText& label);
    void PaintTextMesh(const Seen& seen, const TextMesh& text);
    void PaintMesh(const Seen& seen, const MeshRenderer& shape);
    void PaintMark(const Seen& seen);
    void PaintName(const Rect& area, std::string_view name, Color color);
    // Answers where the pen is afterwards. `stretch` widens or squeezes the steps from letter to letter.
    float PaintRun(std::string_view text, Vector2 pen, float size, float stretch, Color color);

    Raster raster_;
    std::vector<Seen> sight_;
};

// Writes the present screen as a PNG file; needs no display. Raises an error when the file cannot be written.
void SavePicture(const std::filesystem::path& file);

}  // namespace gh
