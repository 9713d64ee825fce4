#pragma once

namespace gh {

class Raster;
class Sprite;
struct Seen;

// A sprite's plate, its sign or picture, and the state of the control that it may be.
void PaintSprite(Raster& raster, const Seen& seen, const Sprite& sprite);

}  // namespace gh
