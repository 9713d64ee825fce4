/*
 * Decides whether a cast takes the enhanced variant of an active skill, and builds that variant as
 * a row of its own. Both parts start from the same lookup by the skill's id, so a skill without a
 * row neither rolls nor yields a variant. The variant is the plain skill with the positive fields
 * of its row laid over it. Rolling and building are separate calls, and neither makes the other.
 */
#include "battle/skills/EnhancedActiveSkillSys.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/squads/BattleSquadSlot.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

// A variant's row leaves 0 where it keeps what the skill has.
int32_t VariantOr(int32_t variant, int32_t plain) {
    return variant >= 1 ? variant : plain;
}

// The last field does not follow the plain step: it is 100 whatever the plain step has there.
ActiveSkillPatternInfo VariantStep(const ActiveSkillPatternInfo& plain, int32_t target, int32_t pattern,
                                   int32_t value) {
    return {VariantOr(target, plain.target), VariantOr(pattern, plain.pattern), VariantOr(value, plain.value_cypher),
            100};
}

}  // namespace

const EnhancedActiveSkill* EnhancedActiveSkillSys::RSC(int32_t activeSkillId) {
    return FindGoodsRow(&GhRSC::enhanced_active_skill, activeSkillId);
}

bool EnhancedActiveSkillSys::Apply(const BattleSquadSlot& slot, const ActiveSkill& skill, bool reserve) {
    const QFUnitInstance* unit = slot.Unit();
    return unit && Apply(*unit, skill, reserve);
}

bool EnhancedActiveSkillSys::Apply(const QFUnitInstance& unit, const ActiveSkill& skill, bool reserve) {
    const EnhancedActiveSkill* row = RSC(skill.active_skill_rsc_id);
    if (!row || !unit.HaveTotalEnhancedActiveSkill()) return false;
    // skill_order counts from 1 and the order handed on from 0, so the skill in place 2 asks for
    // order 1.
    const int32_t order = row->skill_order - 1;
    const int32_t fromGear = unit.EnhancementFromGear(order);
    // CalApply is asked first for a reservation too. If it fails, a sum above 0 is enough: 0 from
    // gear and 5 of the hero's own pass. The sum is taken in 64 bits, so two large parts cannot
    // overflow.
    return unit.enhancedActiveSkill.CalApply(order, fromGear) ||
           (reserve && int64_t{fromGear} + unit.enhancedActiveSkill.GetValue(order) > 0);
}

std::shared_ptr<ActiveSkill> EnhancedActiveSkillSys::MakeEnhancedActiveSkill(const ActiveSkill& skill) {
    const EnhancedActiveSkill* row = RSC(skill.active_skill_rsc_id);
    const auto& steps = skill.activeSkillPatternInfo;
    // steps[0] is read below, so a skill without steps has to end here.
    if (!row || steps.empty()) return nullptr;

    auto variant = std::make_shared<ActiveSkill>();
    variant->active_skill_rsc_id = skill.active_skill_rsc_id;
    variant->icon_id = skill.icon_id;
    variant->effect_rsc_id = skill.effect_rsc_id;
    variant->field_name = skill.field_name;
    variant->field_comment = skill.field_comment;
    // Each pair of fields gets one value, read from the cypher field of the plain skill.
    variant->cooltime = variant->cooltime_cypher = skill.cooltime_cypher;
    variant->cooltime_default = variant->cooltime_default_cypher = skill.cooltime_default_cypher;
    variant->count = VariantOr(row->count, skill.count);
    variant->buff1_rsc_id = VariantOr(row->buff1_rsc_id, skill.buff1_rsc_id);
    variant->buff2_rsc_id = VariantOr(row->buff2_rsc_id, skill.buff2_rsc_id);
    variant->buff1_prob = variant->buff1_prob_cypher = VariantOr(row->buff1_prob, skill.buff1_prob_cypher);
    variant->buff2_prob = variant->buff2_prob_cypher = VariantOr(row->buff2_prob, skill.buff2_prob_cypher);

    auto& variantSteps = variant->activeSkillPatternInfo;
    variantSteps.push_back(VariantStep(steps[0], row->target1, row->pattern1, row->value1));
    // The variant has at most two steps. Where the plain skill has just one, the row adds a second
    // if it names a target for it; there is nothing to fall back on then, so pattern and value are
    // taken as they stand, even 0.
    if (steps.size() > 1) {
        variantSteps.push_back(VariantStep(steps[1], row->target2, row->pattern2, row->value2));
    } else if (IsEnhancedType_SubTarget(*row)) {
        variantSteps.emplace_back(row->target2, row->pattern2, row->value2, 100);
    }
    return variant;
}

bool EnhancedActiveSkillSys::IsEnhancedType(const EnhancedActiveSkill& row, ENHANCED_TYPE type) {
    switch (type) {
        case ENHANCED_TYPE::TARGET_1: return row.target1 >= 1;
        case ENHANCED_TYPE::PATTERN_1: return row.pattern1 >= 1;
        case ENHANCED_TYPE::VALUE_1: return row.value1 >= 1;
        case ENHANCED_TYPE::TARGET_2: return row.target2 >= 1;
        case ENHANCED_TYPE::PATTERN_2: return row.pattern2 >= 1;
        case ENHANCED_TYPE::VALUE_2: return row.value2 >= 1;
        default: return false;
    }
}

}  // namespace gh
