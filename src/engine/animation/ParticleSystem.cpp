/*
 * Keeps the clock of a particle effect: whether it plays, for how long, and how long its particles
 * remain. Play, Stop and Clear only set this state, for one system or also for those below it, and
 * Playback moves it on by the frame's time.
 */
#include "engine/animation/ParticleSystem.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/RoutineScheduler.h"
#include "engine/scene/World.h"

namespace gh {
namespace {

const TemplateComponent<ParticleSystem> registered("particles");

}  // namespace

void ParticleSystem::Play(WithChildren children) {
    Order(children, [](ParticleSystem& system) {
        // Only a system that stood still starts over at 0.
        if (std::exchange(system.playing_, true)) return;
        system.time_ = 0;
        World::Get().RousePlayback(system);
    });
}

void ParticleSystem::Stop(WithChildren children) {
    // The particles stay and run out in Playback; Clear removes them at once.
    Order(children, [](ParticleSystem& system) { system.playing_ = false; });
}

void ParticleSystem::Clear(WithChildren children) {
    Order(children, [](ParticleSystem& system) { system.lifeLeft_ = 0; });
}

// An active system gets the order twice, from the walk and directly, so an order must bear
// repetition.
void ParticleSystem::Order(WithChildren children, void (*order)(ParticleSystem&)) {
    if (children == WithChildren::Yes) Object().ForEachInChildren<ParticleSystem>(order);
    order(*this);  // The walk leaves it out while its object is inactive.
}

void ParticleSystem::OnEnable() {
    if (playOnAwake) Play(WithChildren::No);
}

void ParticleSystem::OnDisable() {
    Stop(WithChildren::No);
    Clear(WithChildren::No);
}

void ParticleSystem::Playback() {
    // Goes on after a stop until the last particles are gone; Play rouses it again.
    if (!playing_ && !HasParticles()) return World::Get().RestPlayback();
    const float seconds = (ignoreTimeScale ? Time::UnscaledDeltaTime() : Time::DeltaTime()) * simulationSpeed;
    if (!(seconds > 0)) return;
    // Runs down first, because a system that emits is filled up again below.
    lifeLeft_ = std::max(lifeLeft_ - seconds, 0.f);
    if (!playing_) return;

    time_ += seconds;
    // Negative during the delay. With a delay of 0.3, a duration of 1.2 and a lifetime of 0.5,
    // particles show from 0.3, emission ends at about 1.5 and the last ones go at about 2.
    const double emitting = time_ + kClockTolerance - startDelayMultiplier;
    if (emitting >= 0) lifeLeft_ = startLifetime;
    playing_ = loop || emitting < duration;
}

void ParticleSystem::Fields(FieldList& field) {
    Renderer::Fields(field);
    field("duration", duration);
    field("loop", loop);
    field("auto", playOnAwake);
    field("realtime", ignoreTimeScale);
    field("simulationSpeed", simulationSpeed);
    field("delay", startDelayMultiplier);
    field("size", startSizeMultiplier);
    field("speed", startSpeedMultiplier);
    field("lifetime", startLifetime);
    field("color", startColor);
    field("motion", motion, {"burst", "glow", "rise", "fall", "wave"});
    field("picture", picture);
    field("count", count);
}

void ParticleSystem::ReadWords(std::span<const TemplateWord> words) {
    for (const TemplateWord& word : words) {
        // A bare number is the duration; other words must describe the material.
        if (const auto seconds = word.AsNumber()) {
            duration = *seconds;
        } else if (!ReadMaterialWord(word)) {
            word.Refuse();
        }
    }
}

}  // namespace gh
