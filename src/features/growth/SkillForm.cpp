#include "features/growth/SkillForm.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "battle/targeting/SkillIcon.h"

namespace gh {

SkillForm SkillForm::Of(const QFUnitInstance& hero, bool isAwakened) {
    const Unit& row = hero.Row();
    const int32_t slot = row.advanced_skill_index - 1;
    switch (hero.AdvancedSkillType()) {
        case Unit::AdvancedSkillType::ACTIVE:
            return {.active = isAwakened ? UnitSys::GetAdvancedSkill_For_ActiveSkillChange(row, slot)
                                         : UnitSys::GetActiveSkill(row, slot)};
        case Unit::AdvancedSkillType::AWAKEN:
            return {.passive = isAwakened ? UnitSys::GetAdvancedSkill_For_AwakenedSkillChange(row, slot)
                                          : UnitSys::GetAwakenedSkill(row, slot)};
        default: return {};
    }
}

const std::string& SkillForm::Name() const {
    static const std::string none;
    return active ? active->field_name : passive ? passive->field_name : none;
}

const std::string& SkillForm::Comment() const {
    static const std::string none;
    return active ? active->field_comment : passive ? passive->field_comment : none;
}

void SkillForm::ShowOn(SkillIcon& icon, const QFUnitInstance& hero, float size) const {
    icon.Clear();
    if (active) icon.SetSkill(active, &hero);
    if (passive) icon.SetSkill(passive, &hero);
    if (active || passive) icon.SetSize(size, size);
}

}  // namespace gh
