#include "features/heroes/screens/sheet/SkillBox.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/targeting/SkillIcon.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"

namespace gh {
namespace {

constexpr std::string_view kName = "Text_SkillName", kInfo = "Text_SkillInfo", kSpecial = "Text_SkillSpecial",
                           kCoolTime = "03Text_Skilltime", kRule = "Line2", kRange = "RangeIcon";
constexpr float kBoxMargins = 250, kRangeIconSize = 45;

std::string EnhancementText(const ActiveSkill& skill, const QFUnitInstance& hero) {
    const EnhancedActiveSkill* enhanced = EnhancedActiveSkillSys::RSC(skill.active_skill_rsc_id);
    if (!enhanced) return {};
    const int32_t rate = hero.GetEnhanceSkillRate(skill.active_skill_rsc_id, /*bAddEquip=*/true);
    return LocalizedText::Get("Common_EnhanceSkill_Foreword", rate) + "\n[#aa9b91]" + enhanced->field_comment;
}

}  // namespace

SkillBox::SkillBox(GameObject& box) : box_(box) {
    Hide();
}

void SkillBox::OnIconInput(const SkillIcon& icon, const POINTER_INFO& pointer, const QFUnitInstance& hero) {
    if (pointer.IsLift()) return Hide();
    if (pointer.event != PointerEvent::PRESS && pointer.event != PointerEvent::DRAG) return;
    if (explained_ == &icon) return;
    Hide();
    explained_ = &icon;
    if (const ActiveSkill* skill = icon.GetActiveSkill()) Fill(*skill, hero);
    if (const AwakenedSkill* skill = icon.GetAwakenedSkill()) Fill(*skill);
    box_.RootObj()->SetActive(true);
}

void SkillBox::Hide() {
    explained_ = nullptr;
    ShowRange(box_.Get(kRange), nullptr);
    box_.RootObj()->SetActive(false);
}

void SkillBox::ShowRange(GameObject& holder, const ActiveSkill* skill) {
    for (GameObject* old : holder.Children()) old->DestroyImmediate();
    if (!skill) return;
    GameObject* icon =
        ActiveSkillSys::CreateScopeIconByID(skill->ui_target_id, kRangeIconSize, kRangeIconSize, Game::modelessLayer);
    if (!icon) return;
    icon->SetParentKeepLocal(&holder);
    icon->localPosition = {};
}

void SkillBox::Fill(const ActiveSkill& skill, const QFUnitInstance& hero) const {
    const std::string enhancement = EnhancementText(skill, hero);
    box_.SetText(kName, skill.field_name);
    box_.SetText(kInfo, skill.field_comment);
    box_.SetActive(kCoolTime, true);
    box_.SetTextById(kCoolTime, "Common_SkillCoolTime", skill.cooltime);
    box_.SetActive(kRule, !enhancement.empty());
    box_.SetText(kSpecial, enhancement);
    ShowRange(box_.Get(kRange), &skill);

    const float height = PlainHeight() + TextHeight(kSpecial) + LineHeight(kCoolTime);
    const float ruleY = box_.Get(kInfo).localPosition.y - TextHeight(kInfo) - height / 5;
    box_.Get<Sprite>("").height = height;
    box_.Get(kRule).localPosition.y = ruleY;
    box_.Get(kSpecial).localPosition.y = ruleY - LineHeight(kSpecial);
    box_.Get(kCoolTime).localPosition.y = 2 * LineHeight(kSpecial) - height;
}

void SkillBox::Fill(const AwakenedSkill& skill) const {
    box_.SetText(kName, skill.field_name);
    box_.SetText(kInfo, skill.field_comment);
    box_.SetText(kCoolTime, "");
    box_.SetActive(kCoolTime, false);
    box_.SetActive(kRule, false);
    box_.SetText(kSpecial, "");
    box_.Get<Sprite>("").height = PlainHeight();
}

float SkillBox::LineHeight(std::string_view label) const {
    const SpriteText& text = box_.Get<SpriteText>(label);
    return text.BaseLineHeight() * text.lineSpacing;
}

float SkillBox::TextHeight(std::string_view label) const {
    const SpriteText& text = box_.Get<SpriteText>(label);
    const int lines = text.DisplayLineCount();
    return LineHeight(label) * static_cast<float>(text.maxLineCount > 0 ? std::min(lines, text.maxLineCount) : lines);
}

float SkillBox::PlainHeight() const {
    return LineHeight(kName) + kBoxMargins + TextHeight(kInfo);
}

}  // namespace gh
