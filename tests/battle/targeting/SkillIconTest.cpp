/*
 * Drives one SkillIcon through changes of skill and compares the objects hanging under it with
 * what is expected. Marks are pooled clones parented to the icon, so the child count and the
 * pool's count of used objects together show whether they were kept or handed back. The second
 * test changes one rate on the owner and reads which picture of the enhancement mark is switched
 * on.
 */
#include "battle/targeting/SkillIcon.h"

#include "app/Game.h"
#include "core/QFObjectPoolManager.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "engine/controls/Sprite.h"
#include "support/GameTest.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

using SkillIconTest = GameTest;

TEST_F(SkillIconTest, MarksFollowItsSizeStayForTheSameSkillAndGoWithAnother) {
    const AwakenedSkill& awakened = Build::AwakenedRow({.condition_equip = 2});
    SkillIcon& icon = SkillIcon::Create(&Build::ActiveRow());
    icon.MarkConditionEquip(true);
    EXPECT_EQ(icon.Object().ChildCount(), 1);

    icon.SetSkill(&awakened, nullptr);
    icon.SetSize(66, 66);
    icon.MarkLock(true);
    icon.SetBlind(true);
    icon.MarkAwaken(true);
    icon.MarkConditionEquip(true);
    // The same skill is set a second time on purpose: the marks, the size and the dimmed colour
    // put on above must survive it.
    icon.SetSkill(&awakened, nullptr);
    EXPECT_EQ(icon.Get("HeroBlack(Clone)").localScale.x, 0.5f);
    EXPECT_FLOAT_EQ(icon.Get<Sprite>("icon").color.r, 150 / 255.f);
    EXPECT_TRUE(icon.Get("AwakenMark(Clone)/off").ActiveSelf() &&
                icon.Get("ConditionEquipMark(Clone)/armor").ActiveSelf());
    EXPECT_FALSE(icon.Get("AwakenMark(Clone)/on").ActiveSelf() ||
                 icon.Get("ConditionEquipMark(Clone)/weapon").ActiveSelf());

    icon.SetSkill(&Build::ActiveRow(), nullptr);
    EXPECT_EQ(icon.Object().ChildCount(), 1);
    EXPECT_EQ(icon.Get<Sprite>("icon").color.r, 1);
    // A count of 0 shows that the black cover went back to the pool and was not merely hidden.
    EXPECT_EQ(QFObjectPoolManager::Instance().GetUsedObjectCount("Prefabs/HeroBlack"), 0);
}

TEST_F(SkillIconTest, AnEnhancedSkillWearsItsOwnersElementAndShinesWhenCertain) {
    const ActiveSkill& skill = Build::ActiveRow();
    const int32_t id = skill.active_skill_rsc_id;
    Game::RSC().enhanced_active_skill->dic.Set(id, {.active_skill_rsc_id = id, .skill_order = 1});
    const auto owner = Build::Hero({.attribute = 2, .active_skill_id_list = {id}});
    SkillIcon& icon = SkillIcon::Create(nullptr);
    // The owner's attribute 2 gives the first digit. The second is 1 at rate 99 and becomes 2 at
    // 100, while rate 0 shows nothing.
    for (const auto [rate, picture] : {std::pair{0, ""}, {99, "2_1"}, {100, "2_2"}}) {
        owner->SetExtra_Skill1_Rate(rate);
        // The skill is the same in each round, and setting the same skill again keeps the marks,
        // so the icon is emptied first.
        icon.Clear();
        icon.SetSkill(&skill, owner.get());
        std::string shown;
        if (const GameObject* mark = icon.Object().FindOptional("Mark_Enhance(Clone)")) {
            for (const GameObject* part : mark->Children()) shown += part->ActiveSelf() ? part->name : "";
        }
        EXPECT_EQ(shown, picture);
    }
}

}  // namespace
}  // namespace gh
