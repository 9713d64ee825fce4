#include "engine/display/EffectPainter.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/animation/Easing.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/display/Raster.h"
#include "engine/display/Sight.h"
#include "engine/display/Sign.h"
#include "engine/display/Viewpoint.h"
#include "engine/view/TrailRenderer.h"

namespace gh {
namespace {

constexpr int kMostParticles = 60;
constexpr float kHalfTurn = std::numbers::pi_v<float>;

float Fraction(float value) {
    return value - std::floor(value);
}

// Looks like chance from 0 to 1, and is always the same for a particle.
float Scatter(int particle, float salt) {
    return Fraction(std::sin(static_cast<float>(particle + 1) * salt) * 437.5f);
}

// Draws on a plane on which the effect is one unit wide.
class EffectPainter {
public:
    EffectPainter(Raster& raster, const Seen& seen, const ParticleSystem& effect)
        : raster_(raster),
          effect_(effect),
          plane_(
              seen.plane.Posed(effect.Object().pose).Scaled({effect.startSizeMultiplier, effect.startSizeMultiplier})),
          shade_(seen.shade.Faded(effect.startColor.a)),
          sign_(Sign::Of(effect.picture)),
          count_(std::min(effect.count, kMostParticles)),
          progress_(Fraction(effect.Age() / effect.duration)),
          strength_(effect.loop ? 1 : Clamp01(std::min(progress_ / 0.12f, (1 - progress_) / 0.3f))) {}

    void Paint() {
        switch (effect_.motion) {
            case ParticleMotion::Burst: return PaintBurst();
            case ParticleMotion::Glow: return PaintGlow();
            case ParticleMotion::Rise: return PaintDrift(1);
            case ParticleMotion::Fall: return PaintDrift(-1);
            case ParticleMotion::Wave: return PaintWave();
        }
    }

private:
    Color Tone(float alpha) const { return shade_(effect_.startColor.WithAlpha(alpha)); }

    // A halo in the effect's colour around a white heart.
    void Light(const Plane& plane, Vector2 place, float size, float alpha) {
        raster_.Draw(plane, Rect::Around(place, {size, size}), {.shape = PlateShape::Glow, .upper = Tone(alpha)});
        raster_.Draw(plane, Rect::Around(place, {size * 0.45f, size * 0.45f}),
                     {.shape = PlateShape::Glow, .upper = shade_(Color::White().WithAlpha(alpha))});
    }

    void Ring(const Plane& plane, float size, float width, float alpha) {
        raster_.Draw(plane, Rect::Around({}, {size, size}),
                     {PlateShape::Ring, 0, Color::Clear(), Color::Clear(), Tone(alpha), width});
    }

    void Picture(Vector2 place, float size, float alpha) {
        if (sign_) sign_.Paint(raster_, plane_, Rect::Around(place, {size, size}), shade_.Faded(alpha));
    }

    void PaintBurst() {
        const float reach = Ease(Easing::OutQuart, progress_), left = 1 - progress_;
        Light(plane_, {}, 0.4f + 0.6f * reach, left * left);
        Ring(plane_, 0.2f + 0.65f * reach, 0.035f * left, left * left);
        for (int i = 0; i < count_; ++i) {
            const Plane ray = plane_.Turned(360 * (i + Scatter(i, 12.9f)) / count_);
            Light(ray.Moved({reach * (0.3f + 0.22f * Scatter(i, 78.2f)), 0}).Scaled({2.4f, 1}), {},
                  0.03f + 0.08f * left, Clamp01(2 * left));
        }
        Picture({}, 0.25f + 0.35f * reach, Clamp01(2.5f * left));
    }

    void PaintGlow() {
        const float size = (0.5f + 0.5f * strength_) * (0.94f + 0.06f * std::sin(2 * kHalfTurn * progress_));
        Light(plane_, {}, size, strength_);
        Picture({}, 0.6f * size, strength_);
    }

    void PaintDrift(float direction) {
        for (int i = 0; i < count_; ++i) {
            const float life = Fraction(progress_ + static_cast<float>(i) / count_);
            const Vector2 place{0.8f * (Scatter(i, 12.9f) - 0.5f), direction * (life - 0.5f)};
            const float size = 0.12f + 0.1f * Scatter(i, 78.2f),
                        alpha = strength_ * Clamp01(2 * std::sin(kHalfTurn * life));
            sign_ ? Picture(place, size, alpha) : Light(plane_, place, size, alpha);
        }
    }

    void PaintWave() {
        const Plane ground = plane_.Scaled({1, 0.36f});
        const float reach = Ease(Easing::OutQuart, progress_), left = 1 - progress_;
        Light(ground, {}, 0.5f + 0.5f * reach, 0.8f * left);
        Ring(ground, 0.2f + 0.8f * reach, 0.05f, left);
        Ring(ground, 0.1f + 0.6f * progress_, 0.03f, left);
        Picture({0, 0.2f + 0.3f * reach}, 0.35f, Clamp01(2 * left));
    }

    Raster& raster_;
    const ParticleSystem& effect_;
    Plane plane_;
    Shade shade_;
    Sign sign_;
    int count_;
    float progress_;  // Through its duration, from 0 to 1.
    float strength_;  // One that ends grows at first and fades at last.
};

}  // namespace

void PaintEffect(Raster& raster, const Seen& seen, const ParticleSystem& effect) {
    if (effect.duration > 0) EffectPainter(raster, seen, effect).Paint();
}

void PaintTrail(Raster& raster, const Seen& seen, const TrailRenderer& trail) {
    const Viewpoint view(*seen.camera);
    const auto places = trail.Places();
    for (size_t i = 1; i < places.size() && view.DistanceTo(places[i]) > 0; ++i) {
        const Plane head = view.FacingPlaneAt(places[i - 1]);
        const Vector2 way = view.FacingPlaneAt(places[i]).At({}) - head.At({});
        const float left = 1 - static_cast<float>(i - 1) / static_cast<float>(places.size());
        const float width = trail.width * head.PixelsPerUnit().y * left;
        raster.Draw(Plane().Moved(head.At({})).Turned(std::atan2(way.y, way.x) * 180 / kHalfTurn),
                    {0, -width / 2, way.Length(), width}, {.upper = seen.shade.Faded(left)(trail.color)});
    }
}

}  // namespace gh
