#include "core/UtilEffect.h"

#include <string>

#include "battle/presentation/BattleEffectHandler.h"
#include "core/UtilText.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/controls/PackedSprite.h"
#include "engine/view/TrailRenderer.h"
#include "ui/widgets/AniEvent.h"

namespace gh::Util {
namespace {

constexpr std::string_view kHideAtEnd = "Hide_AllChildrenSpritesAndTextSprites_AnimationEvent";
constexpr Color kPositiveScope = Color::FromBytes(0, 55, 255);
constexpr Color kNegativeScope = Color::FromBytes(255, 0, 0);
constexpr int kConditionSortingOrder = 7;

void Halt(ParticleSystem& particles) {
    particles.Stop(WithChildren::No);
    particles.Clear(WithChildren::No);
}

void Restart(ParticleSystem& particles, bool loop) {
    particles.loop = loop;
    Halt(particles);
    particles.Play(WithChildren::No);
}

void RestartParticles(const GameObject& go, bool loop) {
    go.ForEachInChildren<ParticleSystem>([loop](ParticleSystem& particles) { Restart(particles, loop); });
}

void Show(const GameObject& go, RendererKind kind, bool shown, Inactive inactive = Inactive::Skipped) {
    go.ForEachInChildren<Renderer>(
        [=](Renderer& renderer) {
            if (renderer.Kind() == kind) renderer.rendererEnabled = shown;
        },
        inactive);
}

// It is hidden while it is put back, and must not draw that way when it is shown again.
void ShowProjectile(const GameObject& go, bool shown) {
    for (const auto kind : {RendererKind::SkinnedMesh, RendererKind::Mesh}) Show(go, kind, shown);
    go.ForEachInChildren<TrailRenderer>([shown](TrailRenderer& trail) { trail.SetEnabled(shown); });
}

// Battle texts and buff icons take their clip's events only while they are shown.
void ShowWithEvents(const GameObject& go, bool shown) {
    Show(go, RendererKind::Mesh, shown, Inactive::Included);
    if (auto* events = go.GetComponent<AniEvent>()) events->SetEnabled(shown);
}

void StopClips(const GameObject& go) {
    go.ForEachInChildren<Animation>([](Animation& animation) { animation.Stop(); });
}

void PlayGroupClips(const GameObject& go, WrapMode mode) {
    go.ForEachInChildren<Animation>([mode](Animation& animation) {
        AnimationState* clip = animation.DefaultState();
        if (!clip || animation.GetComponent<BattleEffectHandler>()) return;
        clip->wrapMode = mode;
        if (auto* events = animation.GetComponent<AniEvent>(); events && !events->AnimationEventAdded(kHideAtEnd)) {
            clip->AddEvent({.time = clip->Length(), .name = std::string(kHideAtEnd)});
        }
        animation.Play();
    });
}

// "fire1" becomes "fire3" for element 2. A name that ends in no digit has no variants.
std::string VariantName(std::string_view first, int32_t element) {
    if (first.empty() || first.back() < '0' || first.back() > '9') return std::string(first);
    return GetStringByBuilder(first.substr(0, first.size() - 1), element + 1);
}

}  // namespace

void PlayBattleEF(const GameObject* go) {
    constexpr float kLeastDelay = 0.01f;
    if (!go) return;
    go->ForEachInChildren<ParticleSystem>([](ParticleSystem& particles) {
        if (particles.startDelayMultiplier == 0) particles.startDelayMultiplier = kLeastDelay;
        Restart(particles, false);
    });
}

void StopBattleEF(const GameObject* go) {
    if (go) go->ForEachInChildren<ParticleSystem>(Halt);
}

float GetEffectDuration(const GameObject* go) {
    const auto* particles = go ? go->GetComponentInChildren<ParticleSystem>() : nullptr;
    return particles ? particles->duration : 0;
}

void PlayTargetScopeEF(const GameObject& go, bool isPositive) {
    go.ForEachInChildren<ParticleSystem>(
        [=](ParticleSystem& particles) { particles.startColor = isPositive ? kPositiveScope : kNegativeScope; });
    PlayBattleEF(&go);
}

void StopTargetScopeEF(const GameObject& go) {
    StopBattleEF(&go);
}

void PlayBattleFont(const GameObject& go, std::string_view anim_name) {
    if (auto* animation = go.GetComponent<Animation>()) {
        animation->Stop();
        animation->Play(anim_name);
    }
    ShowWithEvents(go, true);
}

void StopBattleFont(const GameObject& go) {
    StopClips(go);
    ShowWithEvents(go, false);
}

void PlayBuffIconOn(const GameObject& go, std::string_view aniName) {
    if (auto* animation = go.GetComponent<Animation>()) {
        animation->Stop(aniName);
        if (AnimationState* clip = animation->DefaultState()) clip->wrapMode = WrapMode::Once;
        animation->Play(aniName);
    }
    ShowWithEvents(go, true);
}

void PlayBuffIconOff(const GameObject& go, std::string_view aniName) {
    PlayBuffIconOn(go, aniName);
}

void StopBuffIcon(const GameObject& go) {
    if (auto* animation = go.GetComponent<Animation>()) animation->Stop();
    ShowWithEvents(go, false);
}

void PlayAll_OfChildrenEffectAndViewObject(const GameObject& go) {
    Show(go, RendererKind::Mesh, true, Inactive::Included);
    RestartParticles(go, false);
    PlayGroupClips(go, WrapMode::Once);
}

void PlayAll_OfChildrenEffect_ForLoopType(const GameObject& go) {
    Show(go, RendererKind::Mesh, true);
    RestartParticles(go, true);
    PlayGroupClips(go, WrapMode::Loop);
}

void StopAll_OfChildrenEffect(const GameObject& go) {
    Show(go, RendererKind::Mesh, false);
    StopBattleEF(&go);
    StopClips(go);
}

void SetConditionEffectLayer(const GameObject& go) {
    go.ForEachInChildren<Renderer>([](Renderer& renderer) { renderer.sortingOrder = kConditionSortingOrder; });
}

void PlayAll_OfChildrenEffect_ForBoltType(const GameObject& go, bool bMultiple, int32_t animNum) {
    const auto choose = [&](const std::string& first) { return bMultiple ? VariantName(first, animNum) : first; };
    ShowProjectile(go, true);
    RestartParticles(go, false);

    if (const GameObject* skeletons = go.FindOptional("spr_manager_spine")) {
        skeletons->ForEachInChildren<SkeletonAnimation>([&](SkeletonAnimation& skeleton) {
            const auto& animations = skeleton.Data().animations;
            if (!animations.empty()) skeleton.SetAnimation(0, choose(animations.front()->name), true);
        });
        if (bMultiple) return;  // The skeletons carry the variants, and the clips rest.
    }
    go.ForEachInChildren<Animation>([&](Animation& animation) {
        if (const AnimationState* clip = animation.DefaultState()) animation.Play(choose(clip->Name()));
    });
}

void StopAll_OfChildrenEffect_ForBoltType(const GameObject& go) {
    ShowProjectile(go, false);
    StopBattleEF(&go);
    StopClips(go);
    go.ForEachInChildren<SkeletonAnimation>([](SkeletonAnimation& skeleton) { skeleton.ClearTrack(0); });
}

void PlayChildrenDefaultAnimation(const GameObject& parentObject) {
    parentObject.ForEachInChildren<Animation>([](Animation& animation) { animation.Play(); }, Inactive::Included);
}

void PlayChildrenParticle(const GameObject& parentObject) {
    parentObject.ForEachInChildren<ParticleSystem>([](ParticleSystem& particles) { particles.Play(WithChildren::No); },
                                                   Inactive::Included);
}

void StopChildrenParticle(const GameObject& parentObject) {
    parentObject.ForEachInChildren<ParticleSystem>(Halt, Inactive::Included);
}

void PlaySpriteBaseAnimation(const GameObject& go) {
    go.ForEachInChildren<PackedSprite>([](PackedSprite& sprite) {
        if (sprite.animations.empty()) return;
        sprite.animations.front().loopCount = FrameAnimation::kEndless;
        sprite.animations.front().endAction = FrameAnimation::EndAction::Hide;
        sprite.PlayAnimation(0);
    });
}

void StopSpriteBaseAnimation(const GameObject& go) {
    go.ForEachInChildren<PackedSprite>([](PackedSprite& sprite) { sprite.StopAnimation(); });
}

}  // namespace gh::Util
