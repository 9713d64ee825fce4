#pragma once

#include <cstdint>
#include <string_view>

namespace gh {
class GameObject;
}

// Starts and stops the effects that hang on an object. Each works on the object and its active descendants.
namespace gh::Util {

// --- Particles, played once from their start. These three take an absent object.
void PlayBattleEF(const GameObject* go);
void StopBattleEF(const GameObject* go);
float GetEffectDuration(const GameObject* go);  // of the first particle system

// --- The marker of a target: blue for a positive effect, else red
void PlayTargetScopeEF(const GameObject& go, bool isPositive);
void StopTargetScopeEF(const GameObject& go);

// --- Battle texts and buff icons: all meshes, also inactive ones, and a clip of the object itself
void PlayBattleFont(const GameObject& go, std::string_view anim_name);
void StopBattleFont(const GameObject& go);
void PlayBuffIconOn(const GameObject& go, std::string_view aniName);
void PlayBuffIconOff(const GameObject& go, std::string_view aniName);
void StopBuffIcon(const GameObject& go);

// --- Groups of meshes, particles and clips, whose sprites hide at the end of the clip.
// A clip that a BattleEffectHandler drives is left to it.
void PlayAll_OfChildrenEffectAndViewObject(const GameObject& go);
void PlayAll_OfChildrenEffect_ForLoopType(const GameObject& go);
void StopAll_OfChildrenEffect(const GameObject& go);
void SetConditionEffectLayer(const GameObject& go);

// --- Projectiles. One for several elements has a variant for each, numbered from 1; animNum counts from 0.
void PlayAll_OfChildrenEffect_ForBoltType(const GameObject& go, bool bMultiple, int32_t animNum);
void StopAll_OfChildrenEffect_ForBoltType(const GameObject& go);

// --- These take in inactive objects
void PlayChildrenDefaultAnimation(const GameObject& parentObject);
void PlayChildrenParticle(const GameObject& parentObject);
void StopChildrenParticle(const GameObject& parentObject);

// --- The first frame animation of sprites, without end
void PlaySpriteBaseAnimation(const GameObject& go);
void StopSpriteBaseAnimation(const GameObject& go);

}  // namespace gh::Util
