/*
 * Lends out skill icons, scope icons and enhancement marks from three pools below the battle's
 * root. FindIconPools must run first, because until then the pools have no object and stay empty.
 * Icons are told apart by name, which is their id as text, while marks are interchangeable. A pop
 * makes the missing object, pushes it into the pool and then takes it out by the same path as a
 * waiting one.
 */
#include "battle/presentation/SkillIconPools.h"

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/skills/ActiveSkillSys.h"
#include "core/UtilScene.h"
#include "engine/animation/AnimationClip.h"
#include "engine/controls/Sprite.h"

namespace gh {
namespace {

const ResetAtRunEnd resetSkillIconPools(SkillIconPools::skillIcon_clip_objs);

constexpr float kPooledIconSize = 45;

}  // namespace

void SkillIconPools::LoadAnimationClipSkillIcon() {
    const auto load = ContentsManager::Load<AnimationClip>;
    skillIcon_clip_objs = {load("Animation/SkillIcon_loop"), load("Animation/SkillIcon_on"),
                           load("Animation/SkillIcon_off")};
}

void SkillIconPools::FindIconPools(const GameObject& root) {
    // The empty parking position puts idle icons at the pool object's own origin, not far off
    // screen.
    skillIconPool = {root.Find("SkillIconPool"), {}};
    skillScopeIconPool = {root.Find("SkillScopeIconPool"), {}};
    skillEnhanceMarkPool = {root.Find("SkillEnhancedMarkPool"), {}};
}

// --- The skill's own icon

void SkillIconPools::InsertSkillIcon_In_Pool(int32_t iconId) const {
    // Only waiting icons count here. If icon 12 is popped twice without a push between, the second
    // pop finds none and creates another, so both users have their own.
    if (!skillIconPool || skillIconPool.Has(std::to_string(iconId))) return;
    GameObject* icon =
        ActiveSkillSys::CreateIconByZOR(iconId, kPooledIconSize, kPooledIconSize, Game::battleUILayer, false);
    if (icon) PushSkillIcon_IntoPool(*icon);
}

void SkillIconPools::AddSkillIcon_In_Pool(const ActiveSkill& skill) const {
    InsertSkillIcon_In_Pool(skill.icon_id);
}

GameObject* SkillIconPools::PopSkillIcon_FromPool(int32_t iconId) const {
    InsertSkillIcon_In_Pool(iconId);
    GameObject* icon = skillIconPool.Take(std::to_string(iconId));
    // The last user may have tinted the sprite, and a push resets only scale and position.
    if (auto* sprite = icon ? icon->GetComponent<Sprite>() : nullptr) sprite->color = Color::White();
    return icon;
}

// --- Its reach

void SkillIconPools::InsertSkillScopeIcon_In_Pool(int32_t scopeIconId) const {
    if (!skillScopeIconPool || skillScopeIconPool.Has(std::to_string(scopeIconId))) return;
    GameObject* icon =
        ActiveSkillSys::CreateScopeIconByID(scopeIconId, kPooledIconSize, kPooledIconSize, Game::battleUILayer, false);
    if (icon) PushSkillScopeIcon_IntoPool(*icon);
}

void SkillIconPools::AddSkillScopeIcon_In_Pool(const ActiveSkill& skill) const {
    InsertSkillScopeIcon_In_Pool(skill.ui_target_id);
}

GameObject* SkillIconPools::PopSkillScopeIcon_FromPool(int32_t scopeIconId) const {
    InsertSkillScopeIcon_In_Pool(scopeIconId);
    return skillScopeIconPool.Take(std::to_string(scopeIconId));
}

// --- The mark

void SkillIconPools::InsertSkillEnhancedMark_In_Pool() const {
    // This adds a mark on each call, even if others wait, so the pop checks for an empty pool
    // first.
    skillEnhanceMarkPool.Fill("Prefabs/Mark/Mark_Enhance", 1);
}

GameObject* SkillIconPools::PopSkillEnhancedMark_FromPool() const {
    if (skillEnhanceMarkPool && skillEnhanceMarkPool.Object()->ChildCount() == 0) InsertSkillEnhancedMark_In_Pool();
    GameObject* mark = skillEnhanceMarkPool.TakeFirst();
    // Fill sets no layer, whereas the icons are given theirs when they are created.
    if (mark) Util::SetLayer_ChildrenObjects(*mark, Game::battleUILayer);
    return mark;
}

}  // namespace gh
