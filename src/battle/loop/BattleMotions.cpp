/*
 * Plays motions on squads, on single units and on the cameras. An actor can be driven by a clip
 * driver, by a skeleton, or by both, so the helpers above the class methods feed the same clip
 * name to whichever is there and pass over slots without an actor. The hero and enemy methods
 * differ in the squad they pick. The camera methods work on the field camera in Game or on the one
 * that CameraConfig manages.
 */
#include "battle/loop/BattleMotions.h"

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquad.h"
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Random.h"
#include "engine/view/Camera.h"
#include "ui/QFSound.h"

namespace gh {

namespace {

// Handed on to PlayAnimation in this order. They affect the clip driver; the skeleton gets none of
// them in PlayOnSquad and PlayOnUnit.
struct MotionTimes {
    float wait, fade, animation;
};

void PlayOnClipModel(UnitActor& actor, std::string_view clip, MotionTimes times,
                     std::optional<WrapMode> wrapMode = {}) {
    ZORCharAnimation* driver = actor.GetCA();
    if (!driver) return;
    Animation* clips = driver->GetAnimation();
    // The mode is written to the clip's state before playback starts. Without a wrapMode the state
    // keeps the mode it already has.
    if (AnimationState* state = clips && wrapMode ? clips->State(clip) : nullptr) state->wrapMode = *wrapMode;
    driver->PlayAnimation(clip, times.wait, times.fade, times.animation);
}

void PlayOnSquad(const BattleSquad& squad, CHAR_ANI_STATE motion, MotionTimes times, std::optional<WrapMode> wrapMode) {
    // Checked before the name lookup and before an actor is touched, so a bad value leaves the
    // squad as it was.
    if (motion > CHAR_ANI_STATE::CHAR_ANI_B_DIE_LOOP) throw ArgumentError("no such motion");
    const std::string_view clip = ZORCharAnimation::GetAnimationName(motion);
    for (const BattleSquadSlot* slot : squad.Occupied()) {
        UnitActor* actor = slot->UA();
        if (!actor) continue;
        PlayOnClipModel(*actor, clip, times, wrapMode);
        if (SkeletonAnimation* skeleton = actor->GetSA())
            skeleton->SetAnimation(0, clip, ZORCharAnimation::SpineWrapMode(motion));
    }
}

void PlayOnUnit(const BattleSquadSlot* slot, std::string_view clip, MotionTimes times) {
    UnitActor* actor = slot ? slot->UA() : nullptr;
    // A driver is required even for an actor with a skeleton, because the skeleton's wrap mode is
    // derived below from the driver's AniState. PlayOnSquad has the motion itself and needs no
    // such test.
    if (!actor || !actor->GetCA()) return;
    PlayOnClipModel(*actor, clip, times);
    if (SkeletonAnimation* skeleton = actor->GetSA())
        skeleton->SetAnimation(0, clip, ZORCharAnimation::SpineWrapMode(actor->GetCA()->AniState()));
}

GameObject* FieldCameraObject() {
    return Game::fieldCam ? &Game::fieldCam->Object() : nullptr;
}

}  // namespace

void BattleMotions::SetHeroSquadMotion(CHAR_ANI_STATE motion, float waitTime, float fadeTime, float animationTime,
                                       std::optional<WrapMode> wrapMode) {
    // Cheering goes on until another motion replaces it, unless the caller asks for a different
    // mode.
    if (!wrapMode && motion == CHAR_ANI_STATE::CHAR_ANI_CHEER) wrapMode = WrapMode::Loop;
    PlayOnSquad(battle.heroSquad, motion, {waitTime, fadeTime, animationTime}, wrapMode);
}

void BattleMotions::SetEnemySquadMotion(CHAR_ANI_STATE motion, float waitTime, float fadeTime, float animationTime) {
    PlayOnSquad(battle.enemySquad, motion, {waitTime, fadeTime, animationTime}, {});
}

void BattleMotions::SetSquadMotionCheer(BattleSquad& squad, float animationTime) {
    constexpr CHAR_ANI_STATE kCheer = CHAR_ANI_STATE::CHAR_ANI_CHEER;
    const std::string_view clip = ZORCharAnimation::GetAnimationName(kCheer);
    for (const BattleSquadSlot* slot : squad.Occupied()) {
        UnitActor* actor = slot->UA();
        if (!actor) continue;
        PlayOnClipModel(*actor, clip, {0, 0, animationTime}, WrapMode::Loop);
        // The skeleton's start is delayed by a random time between 0 and animationTime, so that a
        // squad does not cheer in step. With an animationTime of 2, one unit may begin after 0.3
        // seconds and another after 1.7. The clip driver above gets no wait.
        if (SkeletonAnimation* skeleton = actor->GetSA())
            skeleton->AddAnimation(0, clip, ZORCharAnimation::SpineWrapMode(kCheer), Random::Real(0, animationTime));
    }
}

void BattleMotions::SetHeroMotion(int32_t unitID, std::string_view motion, float waitTime, float fadeTime,
                                  float animationTime) {
    // Widened because GetSlot looks units up by 64-bit id. If the id is not in the squad,
    // PlayOnUnit gets a null slot and does nothing.
    PlayOnUnit(battle.heroSquad.GetSlot(int64_t{unitID}), motion, {waitTime, fadeTime, animationTime});
}

void BattleMotions::SetEnemyMotion(int32_t unitID, std::string_view motion, float waitTime, float fadeTime,
                                   float animationTime) {
    PlayOnUnit(battle.enemySquad.GetSlot(int64_t{unitID}), motion, {waitTime, fadeTime, animationTime});
}

void BattleMotions::PlayHeroWalkAudio() {
    QFSound::PlaySE("BattleMove");
}

// --- The cameras

void BattleMotions::EarthQuakeStart() {
    // Loops, so it shakes until EarthQuakeStop or another stop of the field camera's animation.
    Hud::Play(FieldCameraObject(), "CameraEarthquake", WrapMode::Loop);
}

void BattleMotions::EarthQuakeStop() {
    // There may be no field camera, or one without an Animation; both cases are ignored. Stopping
    // by name leaves other clips on the camera running.
    Animation* clips = Game::fieldCam ? Game::fieldCam->GetComponent<Animation>() : nullptr;
    if (clips) clips->Stop("CameraEarthquake");
}

void BattleMotions::FieldCamAniStop() {
    Hud::Stop(FieldCameraObject());
}

void BattleMotions::DirectionCamAniStop() {
    CameraConfig::Instance()->DirectionCamAnimationStop();
}

void BattleMotions::BattleCamAniStop() {
    FieldCamAniStop();
    DirectionCamAniStop();
}

void BattleMotions::ResetDirectCamera() {
    // The field camera is switched on before the other goes off, so there is no moment with
    // neither active.
    CameraConfig::Instance()->FieldCamSetActive(true);
    CameraConfig::Instance()->DirectionCamSetActive(false);
}

}  // namespace gh
