#pragma once

namespace gh {

class ParticleSystem;
class Raster;
class TrailRenderer;
struct Seen;

// Particles are not kept: where each one is follows from the effect's age, and draws nothing from the game's chance.
void PaintEffect(Raster& raster, const Seen& seen, const ParticleSystem& effect);
void PaintTrail(Raster& raster, const Seen& seen, const TrailRenderer& trail);

}  // namespace gh
