/*
 * Plays one skill effect: after a delay it starts the clips, sounds and particles, runs the
 * caller's action, and stays playing for the particle duration of its first child. EffectStart
 * sets both flags and launches the routine. The waiting flag falls once the action has run, the
 * playing flag only in EffectFinish, so others can wait for either moment by polling. Meanwhile
 * the routine keeps the fixed field particles on the middle of a camp.
 */
#include "battle/presentation/BattleEffectHandler.h"

#include <algorithm>
#include <cmath>

#include "battle/presentation/BattleEffectSound.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilEffect.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/Time.h"

namespace gh {

void BattleEffectHandler::Awake() {
    particleFieldTrans = Object().FindOptional("Particle_field");
    particleFieldFixTrans = Object().FindOptional("Particle_fieldfix");
}

// An effect that starts again while it plays lasts from its new start; one that still waits keeps its turn.
void BattleEffectHandler::EffectStart(float delay, std::function<void()> action) {
    if (!isHandlerDuration) StopAllRoutines();
    effectAction = std::move(action);
    isPlaying = isHandlerDuration = true;
    delayBeforePlaying = std::max(delay, 0.f);
    StartRoutine(EffectCoroutine());
}

Routine BattleEffectHandler::EffectCoroutine() {
    co_await Seconds(delayBeforePlaying);
    Guarded("BattleEffectHandler", [this] { Play(); });  // The action must not wait for ever.
    HandlerDurationFinish();

    // With no child, or no particles on the first one, the duration is 0 and the effect finishes
    // as soon as its action has run.
    const auto* main = Object().ChildCount() > 0 ? Object().Child(0).GetComponent<ParticleSystem>() : nullptr;
    const double end = Time::ExactGameTime() + (main ? main->duration : 0);
    while (Time::ExactGameTime() < end) {
        UapateGrounPaticle();
        co_await Seconds(DELAY_VALUE);
    }
    EffectFinish();
}

void BattleEffectHandler::Play() {
    PlayChildAnimations();
    BattleEffectSound::PlayAllOn(Object());
    PlayChildParticles();
    // A copy is called, because the action may start this effect again and so replace effectAction
    // while it runs.
    if (const auto action = effectAction) action();
}

void BattleEffectHandler::EffectFinish() {
    StopChildAnimations();
    StopChildParticles();
    // This also ends a wait, so an effect that is finished before its delay is over never runs its
    // action.
    StopAllRoutines();
    isPlaying = isHandlerDuration = false;
}

void BattleEffectHandler::PlayChildAnimations() const {
    Util::PlayChildrenDefaultAnimation(Object());
}

void BattleEffectHandler::StopChildAnimations() const {
    Object().ForEachInChildren<Animation>([](Animation& animation) { animation.Stop(); });
}

void BattleEffectHandler::PlayChildParticles() const {
    Util::PlayBattleEF(&Object());
}

void BattleEffectHandler::StopChildParticles() const {
    Util::StopBattleEF(&Object());
}

void BattleEffectHandler::SetBackGroundParticle(Quaternion rotation, int side, BattleSquadSlot* slot) {
    for (GameObject* field : {particleFieldTrans.get(), particleFieldFixTrans.get()}) {
        if (!field) continue;
        field->localRotation = rotation;
        // Only the sign of the depth changes: 30 becomes -30 for side 1, and stays -30 if that is
        // asked again.
        field->localPosition.z = std::copysign(field->localPosition.z, side != 0 ? -1.f : 1.f);
    }
    particleFieldFixSlot = slot;
}

void BattleEffectHandler::UapateGrounPaticle() const {
    if (!particleFieldFixTrans || !particleFieldFixSlot) return;
    const BattleSquad* squad = particleFieldFixSlot->GetBattleSquad();
    if (const GameObject* middle = squad ? squad->GetCampSlotCenter() : nullptr)
        particleFieldFixTrans->SetPosition(middle->Position());
}

}  // namespace gh
