/*
 * Puts the lasting condition effects of buffs, such as a groggy state, on the effect objects of
 * the side that may come to show them, before they are needed. The entry points take a skill, find
 * which of its steps lay a buff and on which side it can land, and pass the buff's id down to
 * AddBuffEFCondition. That one loads the template and copies it under every effect object of the
 * side, whether pooled or on the field.
 */
#include "battle/presentation/BuffConditionEffects.h"

#include <algorithm>

#include "app/ContentsManager.h"
#include "battle/buffs/BuffSys.h"
#include "battle/presentation/SlotObjectPools.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/targeting/TargetingPattern.h"
#include "core/UtilScene.h"
#include "engine/scene/Template.h"

namespace gh {
namespace {

// What such a buff shows is the buff that it lays on its holder's opponents.
bool PassesItsConditionOn(const Buff& buff) {
    using enum SkillPatternInfo::PATTERN;
    // FASCINATED counts only when it names a buff to invoke; the other two patterns always count.
    return buff.pattern_rsc_id == ADD_SKILL_BY_DEFENCE || buff.pattern_rsc_id == ADD_SKILL_BY_ATTACK ||
           (buff.pattern_rsc_id == FASCINATED && buff.invoke_rsc_id > 0);
}

// Those that wait in the pool, and those on the field.
std::vector<GameObject*> EffectObjectsOf(const GameObject& pool, SquadSide side) {
    // The camps are looked for beside the pool, under the same parent. Boards without an "EF"
    // child are passed over.
    std::vector<GameObject*> all = pool.Children();
    if (const GameObject* camp = pool.Parent()->FindOptional(side == SquadSide::HERO ? "HeroCamp" : "EnemyCamp")) {
        for (const GameObject* board : camp->Children()) {
            if (GameObject* effectObject = board->FindOptional("EF")) all.push_back(effectObject);
        }
    }
    return all;
}

}  // namespace

bool BuffConditionEffects::HaveBuffCondition(const Buff& buff) {
    using enum SkillPatternInfo::PATTERN;
    constexpr int32_t kShown[] = {DEATH_SENTENCE, TIME_BOMB, RUNE_BOSS_LAST_ATTACK, DREAM, CRACK};
    const Pattern* pattern = BuffSys::GetPatternRSC(buff);
    // The listed patterns count by their id alone, whatever their type.
    return (pattern && pattern->PatternType() == Pattern::PATTERN_TYPE::GROGGY) ||
           std::ranges::count(kShown, buff.pattern_rsc_id) > 0;
}

void BuffConditionEffects::AddBuffEFCondition_For(SquadSide owner, const ActiveSkill& skill,
                                                  bool debuffsAreCopied) const {
    const auto& steps = skill.activeSkillPatternInfo;
    // A skill has only two buff ids, one for each of its first two steps, so later steps are not
    // looked at.
    for (size_t step = 0; step < std::min<size_t>(steps.size(), 2); ++step) {
        if (!ActiveSkillSys::CheckBuffAndDebuffPattern(steps[step].pattern, true)) continue;
        const int32_t buffId = step == 0 ? skill.buff1_rsc_id : skill.buff2_rsc_id;
        // A copied debuff can end up on either side, so the step's own target does not matter
        // then.
        if (debuffsAreCopied) {
            AddBuffEFCondition_In_AllEF(buffId);
        } else {
            AddForTarget(owner, skill.GetTargetPatterrnIDByPatternIndex(static_cast<int32_t>(step)), buffId);
        }
    }
}

void BuffConditionEffects::AddBuffEFCondition_For(SquadSide owner, const AwakenedSkill& skill) const {
    if (ActiveSkillSys::CheckBuffAndDebuffPattern(skill.apply_pattern, true))
        AddForTarget(owner, skill.apply_target, skill.buff_rsc_id);
}

// A target that is taken over from the action may be on either side.
void BuffConditionEffects::AddForTarget(SquadSide owner, int32_t targetId, int32_t buffId) const {
    using enum TargetingPattern::TARGET_SQUAD;
    using Step = ActiveSkillPatternInfo;
    // These ids are markers and not targeting patterns, so they are sorted out before the squad
    // type is looked up.
    const bool isTakenOver = targetId == Step::LEGACYTARGET_INDEX || targetId == Step::PREVETARGET_INDEX ||
                             targetId == Step::LEGACYTARGET_OWNER_INDEX;
    switch (isTakenOver ? ALL_SQUAD : TargetingPattern::GetTargetSquadType(targetId)) {
        case OUR_SQUAD: return AddBuffEFCondition(owner, buffId);
        case OPPONENT_SQUAD: return AddBuffEFCondition(Opposite(owner), buffId);
        case ALL_SQUAD: return AddBuffEFCondition_In_AllEF(buffId);
    }
}

void BuffConditionEffects::AddBuffEFCondition_In_AllEF(int32_t buffId) const {
    AddBuffEFCondition(SquadSide::HERO, buffId);
    AddBuffEFCondition(SquadSide::ENEMY, buffId);
}

void BuffConditionEffects::AddBuffEFCondition(SquadSide side, int32_t buffId) const {
    const Buff* buff = BuffSys::GetRSC(buffId);
    if (buff && PassesItsConditionOn(*buff)) {
        // The side turns with the buff: one of these laid on the heroes puts the invoked buff's
        // effect on the enemies' objects. This is followed for one step only.
        buff = BuffSys::GetRSC(buff->invoke_rsc_id);
        side = Opposite(side);
    }
    const Pattern* pattern = buff ? BuffSys::GetPatternRSC(*buff) : nullptr;
    const GameObject* pool = pools_.EffectObjects(side).Object();
    // A pattern is only found for an existing buff, so testing it first makes it valid to use the
    // buff at the end of the line.
    if (!pattern || !pool || !HaveBuffCondition(*buff)) return;

    const std::string name = std::to_string(pattern->pattern_effect_id);
    const auto original = ContentsManager::LoadExcepted<Template>(
        "Prefabs/BattleEF/Condition/", AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::PREFAB), true);
    if (!original) return;

    for (const GameObject* effectObject : EffectObjectsOf(*pool, side)) {
        GameObject* conditions = effectObject->Find("Effect_Condition");
        // The copy's name is the effect id, which makes repeated calls harmless: an object gets
        // one copy, even when several buffs share the same effect.
        if (!conditions || conditions->FindOptional(name)) continue;
        GameObject& copy = original->Instantiate(conditions);
        copy.name = name;
        copy.localPosition = {};
        copy.localRotation = {};
        // The copy takes over the layer of its new parent, children included, so that it is drawn
        // with it.
        Util::SetLayer_ChildrenObjects(copy, conditions->layer);
    }
}

}  // namespace gh
