/*
 * Looks up skill rows and the rows they refer to, works out skill values, and builds derived
 * skills and icon objects. The functions are static and read the shared game tables or the loaded
 * icon clips, so those must be filled before a call. The icon functions end in two creators, one
 * for animated skill icons and one for range icons, which also serves the arena buffs.
 */
#include "battle/skills/ActiveSkillSys.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/SkillIconPools.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/GhRSC.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

ActiveSkill* ActiveSkillSys::GetRSC(int32_t rscId) {
    return Game::RSC().active_skill->dic.Find(rscId);
}

const SkillEffect* ActiveSkillSys::GetEffect(const ActiveSkill& skill) {
    return Game::RSC().skill_effect->dic.Find(skill.effect_rsc_id);
}

int32_t ActiveSkillSys::GetBuffRscId(const ActiveSkill& skill, const Entry& entry) {
    // The entry is known by its address, not its content: a copy of the main entry would get the
    // second buff.
    return &entry == &skill.MainSPI() ? skill.buff1_rsc_id : skill.buff2_rsc_id;
}

float ActiveSkillSys::GetActiveSkillValue(const QFUnitInstance& unit, float value, bool bMadeByAwaken,
                                          int32_t addValue) {
    // A value made by an awakened skill passes without the caster's rate or the extra. With a
    // value of 30, a rate of 10 and an extra of 5, an ordinary skill gets 45 and an awakened one
    // 30. Either way a negative result becomes 0.
    if (!bMadeByAwaken)
        value = unit.ability.fEnvAbility.ACTIVESKILL_VALUE_RATE() + value + static_cast<float>(addValue);
    return value > 0 ? value : 0;
}

std::shared_ptr<ActiveSkill> ActiveSkillSys::MakeNormalSkilll(const ActiveSkill& skill, int32_t pattern, int32_t value,
                                                              int32_t targetId) {
    // The new row keeps the id, effect, icon and cool times of its source but has a single entry.
    // The buff ids are not carried over, so the source's buffs cannot be cast through it.
    return std::make_shared<ActiveSkill>(ActiveSkill{.active_skill_rsc_id = skill.active_skill_rsc_id,
                                                     .effect_rsc_id = skill.effect_rsc_id,
                                                     .icon_id = skill.icon_id,
                                                     .cooltime = skill.cooltime,
                                                     .count = 1,
                                                     .activeSkillPatternInfo = {{targetId, pattern, value, 100}},
                                                     .cooltime_default = skill.cooltime_default,
                                                     .cooltime_cypher = skill.cooltime_cypher,
                                                     .cooltime_default_cypher = skill.cooltime_default_cypher});
}

// --- Icons

GameObject* ActiveSkillSys::CreateIconByZOR(int32_t iconId, float width, float height, int layer, bool hide) {
    const auto& loaded = SkillIconPools::skillIcon_clip_objs;
    const std::vector<std::shared_ptr<const AnimationClip>> clips(loaded.begin(), loaded.end());
    return ZORIconCreater::ZORArrayIconCreateAni(SkillIcon::SKILL_ICONS_ARRAY_BY_ZOR, nullptr, width, height, layer,
                                                 iconId, clips, hide);
}

GameObject* ActiveSkillSys::CreateIconByZOR(const ActiveSkill* skill, float width, float height, int layer, bool hide) {
    return skill ? CreateIconByZOR(skill->icon_id, width, height, layer, hide) : nullptr;
}

GameObject* ActiveSkillSys::CreateScopeIconByID(int32_t id, float width, float height, int layer, bool hide) {
    return ZORIconCreater::ZORIconCreate(ZORIconCreater::RANGE_ICON, nullptr, width, height, layer, id, hide);
}

GameObject* ActiveSkillSys::CreateArenaBuff(int32_t id, float width, float height, int layer, bool hide) {
    return CreateScopeIconByID(id, width, height, layer, hide);
}

}  // namespace gh
