#include "features/equipment/screens/AwakenedSkillView.h"

#include <variant>

#include "battle/hero/QFUnitInstance.h"
#include "battle/targeting/SkillIcon.h"
#include "data/schema/SkillRows.h"
#include "features/equipment/EquipmentSys.h"
#include "features/heroes/screens/sheet/JewelConditions.h"

namespace gh {
namespace {

constexpr float kSkillSize = 155;

ObjectPart RowOf(const ScreenPart& view, int piece) {
    return ObjectPart(view.Get(Format("jewels0{0}", piece)));
}

SkillIcon& SkillOf(const ScreenPart& view, int piece) {
    return RowOf(view, piece).Get("SkillIcon").GetOrAddComponent<SkillIcon>();
}

}  // namespace

void AwakenedSkillView::Bind() {
    for (int piece = 1; piece <= EquipmentSys::TYPE_MAX; ++piece) {
        BindInput(Format("jewels0{0}/SkillIcon", piece),
                  {this, [this, piece](const POINTER_INFO& pointer) { Explain(piece, pointer); }});
    }
    SetActive("SkillInfoBox", false);
}

void AwakenedSkillView::Show(const QFUnitInstance& hero) {
    Clear();
    const auto advanced = hero.GetAdvanceSkill(/*bSetCoolTime=*/true);
    const auto* advancedSkill = std::get_if<const AwakenedSkill*>(&advanced);
    for (int piece = 1; piece <= EquipmentSys::TYPE_MAX; ++piece) {
        const auto type = static_cast<QFUnitInstance::EQUIPMENT_TYPE>(piece);
        const AwakenedSkill* skill = hero.GetAwakenedSkillByEquipmentType(type);
        RowOf(*this, piece).RootObj()->SetActive(skill != nullptr);
        if (!skill) continue;
        SkillIcon& icon = SkillOf(*this, piece);
        icon.SetSkill(skill, nullptr);
        icon.SetSize(kSkillSize, kSkillSize);
        icon.MarkConditionEquip(true);
        icon.SetBlind(!hero.IsAwakening(type));
        icon.MarkAwaken(advancedSkill && *advancedSkill == skill);  // Last, so that it is dark on a blacked out skill.
        JewelConditions::Show(RowOf(*this, piece), hero, *skill);
    }
}

void AwakenedSkillView::Clear() {
    for (int piece = 1; piece <= EquipmentSys::TYPE_MAX; ++piece) {
        SkillOf(*this, piece).Clear();
        JewelConditions::Clear(RowOf(*this, piece));
    }
    SetActive("SkillInfoBox", false);
}

GameObject* AwakenedSkillView::IconOf(const AwakenedSkill& skill) const {
    const bool hasRow = skill.condition_equip >= 1 && skill.condition_equip <= EquipmentSys::TYPE_MAX;
    return hasRow ? &SkillOf(*this, skill.condition_equip).Object() : nullptr;
}

void AwakenedSkillView::Explain(int piece, const POINTER_INFO& pointer) {
    if (pointer.IsLift()) SetActive("SkillInfoBox", false);
    const AwakenedSkill* skill = SkillOf(*this, piece).GetAwakenedSkill();
    if (pointer.event != PointerEvent::PRESS || !skill) return;
    SetActive("SkillInfoBox", true);
    SetText("SkillInfoBox/Text_SkillName", skill->field_name);
    SetText("SkillInfoBox/Text_SkillInfo", skill->field_comment);
}

}  // namespace gh
