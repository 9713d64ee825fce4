#include "battle/targeting/SkillIcon.h"

#include "core/QFObjectPoolManager.h"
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
    EXPECT_EQ(QFObjectPoolManager::Instance().GetUsedObjectCount("Prefabs/HeroBlack"), 0);
}

}  // namespace
}  // namespace gh
