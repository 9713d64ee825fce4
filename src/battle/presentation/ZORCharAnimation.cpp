/*
 * Turns states into clips and plays them on a model, both on the Animation beside this component
 * and on a skeleton found from the model's root. SetInfo finds the sprite batch; Init then finds
 * the skeleton, paints the model and lets Update run. SetAniState is the usual way in: it stores
 * the state, wakes the component, sets the tint and starts the clip. Update hands each frame to
 * SetAni, which may call SetAniState again once a clip has ended. While a clip asked for by name
 * is awaited or loops, bRequstWaitAndPlayAni holds those steps back.
 */
#include "battle/presentation/ZORCharAnimation.h"

#include <algorithm>

#include "app/CachingListIndexableAssetBundle.h"
#include "app/Game.h"
#include "battle/presentation/UnitActor.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Random.h"
#include "engine/controls/SpriteBatch.h"
#include "engine/scene/FieldList.h"
#include "engine/view/MeshRenderer.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<ZORCharAnimation> registered("ZORCharAnimation");

// One name serves both the clip of the core and the animation of the skeleton. The loop flag is
// handed to the skeleton, while the core's clip goes by its own wrap mode.
struct StateClip {
    std::string_view name;
    bool loops = false;
};

// By state. Some states share a clip.
constexpr StateClip kStateClips[ZORCharAnimation::CHAR_ANI_MAX] = {
    {""},           {"idle", true},     {"walk", true},    {"selectup"},      {"selectloop", true},
    {"selectdown"}, {"cheer", true},    {"B_summon"},      {"B_summon2"},     {"B_die"},
    {"B_attack"},   {"B_damage"},       {"B_buff"},        {"B_skill"},       {"B_skill2"},
    {"B_skill3"},   {"B_skill4"},       {"B_skill5"},      {"B_summon"},      {"B_stun", true},
    {"B_damage"},   {"B_die"},          {"idle", true},    {"B_damage"},      {"B_die_1"},
    {"B_die_2"},    {"B_die_3"},        {"cheer_1", true}, {"cheer_2", true}, {"cheer_3", true},
    {"B_rebirth"},  {"die_loop", true},
};

// The lowest state wins where a clip is shared: "B_damage" stands at 11, 20 and 23, so the answer
// is 11, CHAR_ANI_B_DAMAGE.
std::optional<CHAR_ANI_STATE> FirstStateWithClip(std::string_view name) {
    const StateClip* found = std::ranges::find(kStateClips, name, &StateClip::name);
    if (found == std::end(kStateClips)) return std::nullopt;
    return static_cast<CHAR_ANI_STATE>(found - kStateClips);
}

}  // namespace

// --- Setting up

void ZORCharAnimation::SetInfo(int32_t imgId, int layer) {
    charImageNumber = imgId;
    // The search starts at the parent, so a batch beside the core is found as well as one below
    // it. Its layer is set apart because the walk further down starts at the core.
    const GameObject& root = Object().Parent() ? *Object().Parent() : Object();
    already_created_sm = root.GetComponentInChildren<SpriteBatch>();
    if (already_created_sm) already_created_sm->Object().layer = layer;
    // Each sprite of the batch is seen by its own layer.
    Object().ForEachInChildren<Renderer>([layer](Renderer& part) {
        if (part.Kind() != RendererKind::Particles) part.Object().layer = layer;
    });
}

void ZORCharAnimation::SetInfo(const Unit& row, int layer) {
    SetInfo(row.img_id, layer);
}

// SetInfo must have run, because SetOriginColor paints nothing until the batch is known. The
// skeleton is found before Face and EventStart, which turn it and listen to it.
void ZORCharAnimation::Init() {
    const GameObject* root = Object().Parent();
    isSpine_ = Object().FindOptional("Spine") != nullptr;
    if (isSpine_ && root) spr_manager_spine = root->Find("spr_manager_spine");
    if (spr_manager_spine) spineAnimation = spr_manager_spine->GetComponent<SkeletonAnimation>();

    Face(flipType);
    EventStart(spr_manager_spine);
    if (root) {
        root->ForEachInChildren<Renderer>([](Renderer& part) {
            if (part.Kind() == RendererKind::SkinnedMesh) part.rendererEnabled = true;
        });
    }
    SetOriginColor();
    bInitialized = true;
}

// The facing is not stored in flipType, so a turn made before Init is replaced there by the one in
// flipType.
void ZORCharAnimation::Face(FLIP_TYPE facing) {
    Object().localRotation = Quaternion::Euler({0, facing == FLIP_TYPE::F_RIGHT_T_LEFT ? 180.f : 0.f, 0});
    if (spr_manager_spine) spr_manager_spine->localRotation = Object().localRotation;
}

void ZORCharAnimation::EventStart(GameObject* skeleton) {
    if (auto* source = skeleton ? skeleton->GetComponent<SkeletonAnimation>() : nullptr)
        source->AddListener(*this, [this](const AnimationEvent& event) { HandleEvent(event); });
}

void ZORCharAnimation::Update() {
    // Without the second test a looping "walk" asked for by name during CHAR_ANI_B_ATTACK would be
    // cut off: "B_attack" is not playing, so SetAni would take the attack for finished and go to
    // idle.
    if (bInitialized && !bRequstWaitAndPlayAni) SetAni();
}

void ZORCharAnimation::OnDestroy() {
    if (Game::Instance()) Game::unitCache().Remove(charImageNumber);
}

void ZORCharAnimation::Fields(FieldList& field) {
    field("dash1EventName", dash1EventName);
    field("skillobjectEventName", skillobjectEventName);
    field("petBossLastAttackEventName", petBossLastAttackEventName);
    field("advanceBossSkinChangeEventName", advanceBossSkinChangeEventName);
    field("worldRaidSummonEndName", worldRaidSummonEndName);
    field("worldRaidDieName", worldRaidDieName);
}

// --- Its parts

UnitActor* ZORCharAnimation::GetUA() const {
    return Object().Parent() ? Object().Parent()->GetComponent<UnitActor>() : nullptr;
}

Animation* ZORCharAnimation::GetAnimation() {
    // Other methods test GetAnimation() and then use zorAnimation directly; it is this call that
    // fills it. While there is none, each call looks again.
    if (!zorAnimation) zorAnimation = GetComponent<Animation>();
    return zorAnimation;
}

Animation& ZORCharAnimation::CreateAnimation() {
    if (Animation* old = GetAnimation()) old->DestroyComponentImmediate();
    zorAnimation = Object().AddComponent<Animation>();
    return *zorAnimation;
}

SkeletonAnimation* ZORCharAnimation::GetSpineAnimation() const {
    return spineAnimation;
}

GameObject* ZORCharAnimation::GetSprManagerSpine() const {
    return spr_manager_spine;
}

// --- Its state

void ZORCharAnimation::SetAniState(CHAR_ANI_STATE state) {
    // Stored first, since the tint and the clip are both chosen from aniState. Asking for the
    // present state does nothing, so a second hit during CHAR_ANI_B_DAMAGE does not restart its
    // clip.
    const CHAR_ANI_STATE before = std::exchange(aniState, state);
    if (before == state) return;
    // SetAni disables the component in states that need no steps, and without this Update would
    // not run for the new one.
    SetEnabled(true);
    if (before == CHAR_ANI_STATE::CHAR_ANI_B_SUMMON) CutEntranceShort();
    if (state == CHAR_ANI_STATE::CHAR_ANI_NONE) {
        if (Animation* clips = GetAnimation()) clips->Stop();
        return;
    }
    TintForState();
    PlayStateClip();
}

void ZORCharAnimation::TintForState() {
    using enum CHAR_ANI_STATE;
    // Going from idle to damage and back gives false, true, false, and the last change repaints
    // the normal colour. Between two states without a damage tint nothing is painted, so a colour
    // set from elsewhere stays.
    const bool wasTinted = std::exchange(isDamageColoring, IsPlayingDamageAnimation());
    if (aniState == CHAR_ANI_B_DAMAGE || aniState == CHAR_ANI_B_FINAL_DAMAGE) {
        SetDamageColor();
    } else if (isDamageColoring) {
        SetDamageColorRed();
    } else if (wasTinted) {
        SetOriginColor();
    }
    // This state's clip is "idle", so the visible jolt comes from the actor, and SetAni waits for
    // the actor's motion instead of a clip.
    if (aniState == CHAR_ANI_B_CONTINUE_DAMAGE && GetUA())
        GetUA()->PlayUnitActorAni_Immediate(UnitActor::ANI_TYPE::CONTINUE_DAMAGE);
}

void ZORCharAnimation::PlayStateClip() {
    const std::string_view name = GetAnimationName(aniState);
    AnimationState* clip = GetAnimation() ? zorAnimation->State(name) : nullptr;
    // The core's clip decides for the skeleton too: if the core has no clip of that name, the
    // skeleton keeps what it plays.
    if (!clip) return;
    if (clip->wrapMode == WrapMode::Loop) clip->SetTime(Random::Real(0, 1));  // Or a squad would breathe in step.
    zorAnimation->CrossFade(name, 0);
    // A skeleton with an empty track is left alone here; SetAniState_Immediately starts it all the
    // same.
    if (spineAnimation && spineAnimation->Current(0)) spineAnimation->SetAnimation(0, name, SpineWrapMode(aniState));
}

void ZORCharAnimation::SetAniState_Immediately(CHAR_ANI_STATE state, float fadeTime) {
    // Unlike SetAniState, this does not tell the slot of an entrance cut short, and for a skeleton
    // it does not ask whether the core has the clip.
    if (std::exchange(aniState, state) == state) return;
    SetEnabled(true);
    Animation* clips = GetAnimation();
    if (state == CHAR_ANI_STATE::CHAR_ANI_NONE) {
        if (clips) clips->Stop();
    } else if (spineAnimation) {
        spineAnimation->SetAnimation(0, GetAnimationName(state), SpineWrapMode(state));
    } else if (clips && !isSpine_) {
        clips->CrossFade(GetAnimationName(state), fadeTime);
    }
}

void ZORCharAnimation::SetStun() {
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_STUN);
    // Settle reads this flag, so a stunned unit that is hit returns to its stun and not to idle.
    bStun = true;
}

void ZORCharAnimation::UnsetStun() {
    bStun = false;
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
}

bool ZORCharAnimation::IsPlayingDamageAnimation() const {
    using enum CHAR_ANI_STATE;
    return aniState == CHAR_ANI_B_DAMAGE || aniState == CHAR_ANI_B_FINAL_DAMAGE ||
           aniState == CHAR_ANI_B_CONTINUE_DAMAGE || aniState == CHAR_ANI_B_FINAL_CONTINUE_DAMAGE;
}

bool ZORCharAnimation::IsFalling() const {
    using enum CHAR_ANI_STATE;
    // Of the death states only CHAR_ANI_B_DIE counts; the numbered deaths and the death loop
    // answer false.
    return aniState == CHAR_ANI_B_FINAL_DAMAGE || aniState == CHAR_ANI_B_FINAL_CONTINUE_DAMAGE ||
           aniState == CHAR_ANI_B_DIE;
}

// --- The clips of the states

std::string_view ZORCharAnimation::GetAnimationName(CHAR_ANI_STATE state) {
    // The state is the index, unchecked, so the table must keep the order of the enum. A new state
    // needs its entry and a higher CHAR_ANI_MAX; an entry left out at the end would still compile
    // and have an empty name.
    return kStateClips[static_cast<int>(state)].name;
}

bool ZORCharAnimation::SpineWrapMode(CHAR_ANI_STATE state) {
    return kStateClips[static_cast<int>(state)].loops;
}

float ZORCharAnimation::GetCurrentAniTime(CHAR_ANI_STATE state) {
    // This measures the core's clip even when a skeleton moves the model, and gives 0 when there
    // is no such clip.
    const AnimationState* clip = GetAnimation() ? zorAnimation->State(GetAnimationName(state)) : nullptr;
    return clip ? clip->Length() : 0;
}

CHAR_ANI_STATE ZORCharAnimation::GetAniState_WithMatchingAsClipName(std::string_view clip) {
    if (!GetAnimation() || !zorAnimation->HasClip(clip)) {
        const GameObject* root = Object().Parent();
        throw ArgumentError("clipName:" + std::string(clip) + (root ? " name : " + root->name : ""));
    }
    if (const auto state = FirstStateWithClip(clip)) return *state;
    throw ArgumentError("");
}

bool ZORCharAnimation::GetAniWrap(std::string_view clip) {
    using enum CHAR_ANI_STATE;
    const auto state = FirstStateWithClip(clip);
    // For an unknown clip, "B_stun" or "B_rebirth" the state is kept, and the answer is that of
    // the kept state: "B_stun" asked during CHAR_ANI_B_ATTACK gives false.
    if (state && state != CHAR_ANI_B_STUN && state != CHAR_ANI_B_REBIRTH) aniState = *state;
    SetEnabled(true);
    return SpineWrapMode(aniState);
}

// --- Clips by name

void ZORCharAnimation::PlayAnimation(std::string_view name, float waitTime, float fadeTime, float animationTime) {
    bRequstWaitAndPlayAni = true;
    // The name is copied because the routine goes on after the caller's string may be gone.
    StartRoutine(WaitAndPlayAni(std::string(name), waitTime, fadeTime, animationTime));
}

Routine ZORCharAnimation::WaitAndPlayAni(std::string name, float waitTime, float fadeTime, float animationTime) {
    co_await Seconds(waitTime);
    // Cleared before the test for an Animation, or a model without one would never step its state
    // again.
    bRequstWaitAndPlayAni = false;
    if (!GetAnimation()) co_return;
    if (AnimationState* clip = zorAnimation->State(name)) clip->SetTime(Random::Real(0, animationTime));
    zorAnimation->CrossFade(name, fadeTime);
}

void ZORCharAnimation::PlayAnimationWithLoop(std::string_view name) {
    bRequstWaitAndPlayAni = true;
    if (!GetAnimation() || !zorAnimation->HasClip(name))
        return GameUI::ToastPopupMessege("Cannot find " + std::string(name) + " animation!");

    // Call StopAnimationWithLoop before looping another clip; otherwise Loop itself would be saved
    // here as the mode to go back to.
    prevWrapMode = zorAnimation->GetWrapMode();
    zorAnimation->SetWrapMode(WrapMode::Loop);
    zorAnimation->CrossFade(name, 0);
    if (spineAnimation && spineAnimation->HasAnimation(name)) spineAnimation->SetAnimation(0, name, true);
}

void ZORCharAnimation::StopAnimationWithLoop() {
    bRequstWaitAndPlayAni = false;
    // Only the wrap mode goes back. The clip is not stopped here; a later state or clip takes its
    // place.
    if (GetAnimation()) zorAnimation->SetWrapMode(prevWrapMode);
}

}  // namespace gh
