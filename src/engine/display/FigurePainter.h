#pragma once

namespace gh {

class Raster;
class SkeletonAnimation;
struct Seen;

// A model: its sign in its pose, on a shadow that stays on the ground.
void PaintFigure(Raster& raster, const Seen& seen, const SkeletonAnimation& figure);

}  // namespace gh
