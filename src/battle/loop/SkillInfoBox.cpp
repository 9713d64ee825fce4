/*
 * Fills, sizes and places the one description box of the HUD, and lends it icons from the battle's
 * pools. PlaySkillInfo first closes whatever is open, then writes the texts, and only then
 * measures them to fit the box. StopSkillInfo moves the box off the screen and gives the icons
 * back. Fill, Describe and ReturnIcons don't depend on that box, so they work for other objects
 * with the same children.
 */
#include "battle/loop/SkillInfoBox.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/skills/SkillCoolTime.h"
#include "core/UtilUI.h"
#include "data/GeneralData.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "ui/LocalizedText.h"

namespace gh {

void SkillInfoBox::PlaySkillInfo(const ActiveSkill& skill, QFUnitInstance* owner, float x,
                                 const SkillCoolTime* coolTime) {
    // Returns the icons of the previous skill first; otherwise they would stay in the frames under
    // the new ones.
    StopSkillInfo();
    GameObject& box = *battle.hud.skillInfoBoxObject;
    // Without a running cool time the skill row's own value is shown.
    Fill(box, skill, owner, coolTime ? coolTime->GetSkillCoolTime() : skill.cooltime, 1);

    const GeneralData& general = GeneralData::GetGeneralData();
    const SpriteText& description = box.Get<SpriteText>("Text_SkillInfo");
    // Measured after Fill, since the line count depends on the text just written. With lines of
    // 20, three lines and a scale of 1, the height is 60: the time text goes 80 below the
    // description's origin, and the box gets 60 higher in both place and size.
    const float height =
        description.BaseLineHeight() * description.DisplayLineCount() * general.height_scale_for_skill_detail();
    box.Get("Text_SkillTime").localPosition.y = description.Object().localPosition.y - height - 20;
    // kUsualPlace is a marker and not a coordinate; it stands for x = 350.
    box.localPosition = {x == kUsualPlace ? 350 : x, general.mini_skill_original_position + height, -100};
    Hud::SetHeight(box.Find<Sprite>(""), general.mini_skill_original_height + height);
    box.localScale = Vector3::One();
    Hud::Play(&box);
}

void SkillInfoBox::StopSkillInfo() {
    GameObject* box = battle.hud.skillInfoBoxObject;
    if (!box) return;
    Hud::Stop(box);
    box->localScale = {1, 0.01f, 1};
    box->localPosition = Hud::kAboveScreen;
    ReturnIcons(*box);
}

std::string SkillInfoBox::Describe(const ActiveSkill& skill, QFUnitInstance* owner) {
    const std::string plain = "[#d2d2d2]" + skill.field_comment;
    const EnhancedActiveSkill* enhanced = owner ? EnhancedActiveSkillSys::RSC(skill.active_skill_rsc_id) : nullptr;
    if (!enhanced) return plain;

    const int32_t own = owner->GetEnhanceSkillRate(skill.active_skill_rsc_id, false);
    // The rate with gear includes the unit's own. If it is 30 and the own rate is 20, the gear
    // adds 10 and the foreword names both 20 and 10.
    const int32_t fromGear = owner->GetEnhanceSkillRate(skill.active_skill_rsc_id, true) - own;
    const std::string foreword = fromGear == 0 ? LocalizedText::Get("Common_EnhanceSkill_Foreword", own)
                                               : LocalizedText::Get("Common_EnhanceSkill_Foreword2", own, fromGear);
    return plain + "\n" + foreword + "\n[#aa9b91]" + enhanced->field_comment;
}

// A mark has a picture for each element, and another for a skill that is always enhanced.
void SkillInfoBox::SetSkillEnhancedIcon(GameObject& mark, const QFUnitInstance& owner, const ActiveSkill& skill) {
    // The rate counts gear here. From 100 upwards the picture whose name ends in _2 is shown,
    // below that the one ending in _1, and the other children are switched off.
    const bool isCertain = owner.GetEnhanceSkillRate(skill.active_skill_rsc_id, true) >= 100;
    const std::string shown = Format("{0}_{1}", owner.Row().attribute, isCertain ? 2 : 1);
    for (GameObject* picture : mark.Children()) picture->SetActive(picture->name == shown);
}

void SkillInfoBox::Fill(const GameObject& box, const ActiveSkill& skill, QFUnitInstance* owner, int32_t coolTime,
                        float iconScale) {
    Util::SetUITextByText(&box, "Text_SkillInfo", Describe(skill, owner));
    Util::SetUITextByText(&box, "Text_SkillName", skill.field_name);
    Util::SetUITextById(&box, "Text_SkillTime", "Common_SkillCoolTime", coolTime);

    const auto show = [&](GameObject* icon, std::string_view frame, float scale) {
        Hud::Attach(icon, box.Find(frame));
        // The pool may have no icon to lend, so the pointer is tested before it is scaled.
        if (icon) icon->localScale = {scale, scale, 1};
    };
    show(battle.bundle.PopSkillIcon_FromPool(skill.icon_id), "IconFrame", iconScale);
    show(battle.bundle.PopSkillScopeIcon_FromPool(skill.ui_target_id), "RangeIcon", 1);
}

void SkillInfoBox::ReturnIcons(const GameObject& box) {
    // The frame decides which pool an icon goes back to, and a box that lacks one of the frames is
    // passed over.
    const auto empty = [&](std::string_view path, void (SkillIconPools::*giveBack)(GameObject&) const) {
        const GameObject* frame = box.FindOptional(path);
        if (!frame) return;
        for (GameObject* icon : frame->Children()) (battle.bundle.*giveBack)(*icon);
    };
    empty("IconFrame", &BattleBundle::PushSkillIcon_IntoPool);
    empty("RangeIcon", &BattleBundle::PushSkillScopeIcon_IntoPool);
    empty("Mark_Enhance", &BattleBundle::PushSkillEnhancedMark_IntoPool);
}

}  // namespace gh
