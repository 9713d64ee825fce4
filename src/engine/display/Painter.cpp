#include "engine/display/Painter.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/animation/ScreenFade.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/display/EffectPainter.h"
#include "engine/display/FigurePainter.h"
#include "engine/display/SpritePainter.h"
#include "engine/display/TextPainter.h"
#include "engine/io/Files.h"
#include "engine/view/Camera.h"
#include "engine/view/MeshRenderer.h"
#include "engine/view/TextMesh.h"
#include "engine/view/TrailRenderer.h"

namespace gh {
namespace {

// Answers whether the renderer is of the kind that the function paints.
template <class Kind>
bool PaintAs(void (*paint)(Raster&, const Seen&, const Kind&), Raster& raster, const Seen& seen) {
    const auto* renderer = seen.renderer->As<Kind>();
    if (renderer) paint(raster, seen, *renderer);
    return renderer;
}

}  // namespace

const Image& Painter::Paint() {
    GatherSight(sight_);
    faces_.Mark(sight_);
    // What hid all below it in the last picture, such as a full screen the village, most likely does so again.
    const size_t lowest = std::exchange(backdrop_, 0);
    DrawFrom(lowest);
    if (lowest > 0 && backdrop_ == 0) DrawFrom(0);
    raster_.End();
    return raster_.Picture();
}

void Painter::PaintInSteps(const Filter& filter) {
    GatherSight(sight_);
    faces_.Mark(sight_);
    backdrop_ = 0;
    DrawFrom(0, &filter);
}

void Painter::DrawFrom(size_t lowest, const Filter* filter) {
    raster_.Begin(Screen::Width(), Screen::Height());
    const Rect screen = raster_.clip;
    size_t next = 0;
    for (const Camera* camera : Camera::All()) {
        raster_.clip = screen;
        if (camera->clearFlags == CameraClear::SolidColor) {
            raster_.Fill(camera->PixelRect(), camera->backgroundColor.WithAlpha(1));
        }
        for (; next < sight_.size() && sight_[next].camera == camera; ++next) {
            if (next < lowest) continue;
            const int covers = raster_.CoverCount();
            if (!filter || (*filter)(sight_[next], raster_)) PaintOne(sight_[next]);
            faces_.PaintLocksAfter(next, raster_);
            if (raster_.CoverCount() > covers) backdrop_ = next;
        }
    }
    raster_.clip = screen;
    raster_.Fill(screen, ScreenFade::Veil());
}

void Painter::PaintOne(const Seen& seen) {
    raster_.clip = seen.clip;
    const auto paintByFirstFit = [&](auto... paint) { return (PaintAs(paint, raster_, seen) || ...); };
    paintByFirstFit(PaintSprite, PaintLabel, PaintFigure, PaintEffect, PaintMesh, PaintTrail, PaintTextMesh);
}

void SavePicture(const std::filesystem::path& file) {
    Files::Write(file, Png::Encode(Painter().Paint()), Files::Purpose::Share);
}

}  // namespace gh
