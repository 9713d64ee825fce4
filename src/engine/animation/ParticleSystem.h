#pragma once

#include <string>

#include "engine/view/Renderer.h"

namespace gh {

// Whether an order is also for the particle systems below the object.
enum class WithChildren { No, Yes };

enum class ParticleMotion { Burst, Glow, Rise, Fall, Wave };

// An effect that plays for its start delay and its duration, in game time. Battles pace themselves by that.
// Deactivating its object stops and clears it.
//
//     Sparks   particles 1.2 auto loop delay=0.3 color=#FFD040 size=160 motion=rise picture=✨
class ParticleSystem : public Renderer {
public:
    float duration = 1;
    bool loop = false;
    bool playOnAwake = false;  // Whenever it is switched on.
    bool ignoreTimeScale = false;
    float simulationSpeed = 1;
    float startDelayMultiplier = 0;   // Seconds.
    float startSizeMultiplier = 120;  // The width of the whole effect.
    float startSpeedMultiplier = 1;
    float startLifetime = 0.5f;  // How long particles stay after it has stopped.
    Color startColor;
    ParticleMotion motion = ParticleMotion::Burst;
    std::string picture;  // A sign in its middle, or in place of the sparks that rise or fall.
    int count = 10;

    void Play(WithChildren children = WithChildren::Yes);  // One that plays just goes on.
    void Stop(WithChildren children = WithChildren::Yes);
    void Clear(WithChildren children = WithChildren::Yes);

    bool IsPlaying() const { return playing_ && Object().ActiveInHierarchy(); }
    bool HasParticles() const { return lifeLeft_ > 0; }
    float Age() const { return static_cast<float>(time_) - startDelayMultiplier; }  // Below 0 during the delay.

    RendererKind Kind() const override { return RendererKind::Particles; }
    Bounds LocalBounds() const override { return {{}, {startSizeMultiplier, startSizeMultiplier}}; }
    Color& MainColor() override { return startColor; }
    void OnEnable() override;
    void OnDisable() override;
    void Playback() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;

private:
    void Order(WithChildren children, void (*order)(ParticleSystem&));

    bool playing_ = false;
    double time_ = 0;
    float lifeLeft_ = 0;
};

}  // namespace gh
