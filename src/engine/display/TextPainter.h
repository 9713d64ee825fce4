#pragma once

#include <string_view>

#include "engine/base/Math.h"

namespace gh {

class MeshRenderer;
class Raster;
class SpriteText;
class TextMesh;
struct Seen;

// Letters always stand upright and unmirrored, however their object is turned.
void PaintLabel(Raster& raster, const Seen& seen, const SpriteText& label);
void PaintTextMesh(Raster& raster, const Seen& seen, const TextMesh& text);
void PaintMesh(Raster& raster, const Seen& seen, const MeshRenderer& shape);
// Small and in the middle; left out where it could not be read.
void PaintName(Raster& raster, const Rect& area, std::string_view name, Color color);

}  // namespace gh
