/*
 * Looks up a hero's static row and the skills that the row names by id. The slot look-ups share
 * two checks: whether the slot exists in a list, and whether the advancement skill takes its
 * place. They work on the row alone and know nothing of a particular hero's progress, except for
 * GetAwakenedSkillTotal, which asks the hero itself.
 */
#include "battle/hero/UnitSys.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/SkillPatternInfo.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "player/GoodsRows.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Both limits are needed: the row's list may be shorter than the most slots allowed, and entries
// beyond that number are ignored.
bool HasSkillSlot(const std::vector<int32_t>& skillIds, int32_t slot, int32_t mostSlots) {
    return slot >= 0 && slot < mostSlots && slot < std::ssize(skillIds);
}

// The row counts its slots from 1 while callers count from 0, so slot 2 matches an
// advanced_skill_index of 3.
bool AdvancementReplaces(const Unit& unit, Unit::AdvancedSkillType type, int32_t slot) {
    return unit.advanced_skill_type == static_cast<int32_t>(type) && unit.advanced_skill_index == slot + 1;
}

}  // namespace

const Unit* UnitSys::GetRSC(int32_t rscId) {
    return FindGoodsRow(&GhRSC::unit, rscId);
}

std::string UnitSys::CLASS_NAME(const Unit& unit) {
    switch (unit.CLASS()) {
        case Unit::ClassType::DEFENDER: return LocalizedText::Get("UnitSys_Defense");
        case Unit::ClassType::ATTACKER: return LocalizedText::Get("UnitSys_Attack");
        // Every class other than defender and attacker gets the support text, a newly added one as
        // well.
        default: return LocalizedText::Get("UnitSys_Support");
    }
}

ActiveSkill* UnitSys::GetNormalSkill(const Unit& unit) {
    return ActiveSkillSys::GetRSC(unit.normal_skill);
}

ActiveSkill* UnitSys::GetActiveSkill(const Unit& unit, int32_t slot) {
    if (!HasSkillSlot(unit.active_skill_id_list, slot, Unit::active_skill_max)) return nullptr;
    return ActiveSkillSys::GetRSC(unit.active_skill_id_list[slot]);
}

const AwakenedSkill* UnitSys::GetAwakenedSkill(const Unit& unit, int32_t slot) {
    if (!HasSkillSlot(unit.awakened_skill_id_list, slot, Unit::awakened_skill_max)) return nullptr;
    return AwakenedSkillSys::GetRSC(unit.awakened_skill_id_list[slot]);
}

// Says what would replace the slot, not whether this has happened: the caller must check that the
// hero is advanced. None means that the advancement leaves this active skill alone.
ActiveSkill* UnitSys::GetAdvancedSkill_For_ActiveSkillChange(const Unit& unit, int32_t slot) {
    if (!AdvancementReplaces(unit, Unit::AdvancedSkillType::ACTIVE, slot)) return nullptr;
    return ActiveSkillSys::GetRSC(unit.advanced_skill_id);
}

const AwakenedSkill* UnitSys::GetAdvancedSkill_For_AwakenedSkillChange(const Unit& unit, int32_t slot) {
    if (!AdvancementReplaces(unit, Unit::AdvancedSkillType::AWAKEN, slot)) return nullptr;
    return AwakenedSkillSys::GetRSC(unit.advanced_skill_id);
}

const AwakenedSkill* UnitSys::GetAwakenedSkill_For_ActiveSkillChange(const Unit& unit, int32_t slot) {
    using enum SkillPatternInfo::PATTERN;
    // Position is the slot, so slot 0 looks for SKILL_CHANGE_1 and slot 4 for SKILL_CHANGE_5.
    static constexpr int32_t kChangeOfSlot[] = {SKILL_CHANGE_1, SKILL_CHANGE_2, SKILL_CHANGE_3, SKILL_CHANGE_4,
                                                SKILL_CHANGE_5};
    if (slot < 0 || slot >= std::ssize(kChangeOfSlot)) return nullptr;
    for (const int32_t id : unit.awakened_skill_id_list) {
        const AwakenedSkill* skill = AwakenedSkillSys::GetRSC(id);
        // The first match in the row's order wins if several awakened skills change the same slot.
        // Ids without a row are skipped.
        if (skill && skill->apply_pattern == kChangeOfSlot[slot]) return skill;
    }
    return nullptr;
}

// Joins two lists under one index. With 3 own skills and a total of 5, index 2 is the last own
// skill, index 3 is legend skill 0, and index 5 is none.
const AwakenedSkill* UnitSys::GetAwakenedSkillTotal(const QFUnitInstance& hero, int32_t index) {
    const int32_t own = hero.RealAwakenedSkillCount();
    if (index < own) return hero.GetRealAwakendSkill(index);
    return index < hero.AwakenedSkillCount() ? hero.GetJewelLegend(index - own) : nullptr;
}

}  // namespace gh
