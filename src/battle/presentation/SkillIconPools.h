#pragma once

#include <array>
#include <cstdint>
#include <memory>

#include "battle/presentation/ScenePool.h"

namespace gh {

class AnimationClip;
struct ActiveSkill;

// The icons that a battle shows of a skill: its own, that of its reach, and the mark of an enhanced one. A take makes
// what the pool lacks; it answers none only without the pool or the picture.
class SkillIconPools {
public:
    static inline std::array<std::shared_ptr<AnimationClip>, 3> skillIcon_clip_objs;  // Loop, on, off.
    static void LoadAnimationClipSkillIcon();

    void FindIconPools(const GameObject& root);

    void AddSkillIcon_In_Pool(const ActiveSkill& skill) const;  // Unless one waits there.
    GameObject* PopSkillIcon_FromPool(int32_t iconId) const;
    void PushSkillIcon_IntoPool(GameObject& icon) const { skillIconPool.PutUnscaled(icon); }

    void AddSkillScopeIcon_In_Pool(const ActiveSkill& skill) const;
    GameObject* PopSkillScopeIcon_FromPool(int32_t scopeIconId) const;
    void PushSkillScopeIcon_IntoPool(GameObject& icon) const { skillScopeIconPool.PutUnscaled(icon); }

    void InsertSkillEnhancedMark_In_Pool() const;
    GameObject* PopSkillEnhancedMark_FromPool() const;
    void PushSkillEnhancedMark_IntoPool(GameObject& mark) const { skillEnhanceMarkPool.PutUnscaled(mark); }

private:
    void InsertSkillIcon_In_Pool(int32_t iconId) const;
    void InsertSkillScopeIcon_In_Pool(int32_t scopeIconId) const;

    ScenePool skillIconPool, skillScopeIconPool, skillEnhanceMarkPool;
};

}  // namespace gh
