#pragma once

#include <filesystem>
#include <functional>
#include <vector>

#include "engine/display/ControlFaces.h"
#include "engine/display/Raster.h"
#include "engine/display/Sight.h"

namespace gh {

// Draws what the cameras see, without art: plates, signs, texts, figures and lights. The window and the pictures of
// tests show the same.
class Painter {
public:
    // Good until the next call.
    const Image& Paint();
    // Where that picture may differ from the one before.
    const std::vector<PixelBox>& Changed() const { return raster_.Changed(); }

    // Asks about each thing whether to draw it. The raster can show what lies behind.
    using Filter = std::function<bool(const Seen&, Raster& behind)>;
    void PaintInSteps(const Filter& filter);

private:
    void DrawFrom(size_t lowest, const Filter* filter = nullptr);
    void PaintOne(const Seen& seen);

    Raster raster_;
    std::vector<Seen> sight_;
    ControlFaces faces_;
    size_t backdrop_ = 0;  // The last thing in sight that hides all below it.
};

// Writes the present screen as a PNG file; needs no display. Raises an error when the file cannot be written.
void SavePicture(const std::filesystem::path& file);

}  // namespace gh
