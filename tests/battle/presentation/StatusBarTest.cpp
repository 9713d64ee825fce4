/*
 * Checks what hangs over a unit in battle: damage numbers, effect texts, gauges and the status bar
 * itself, and last how a death wakes awakened skills. Damage is handed over first and takes effect
 * only when its number is shown, so hit points, sounds and deaths follow the display and not the
 * attack. The StatusBarTest cases share one fight of a hero against two enemies, at normal time
 * scale. LethalNumberTest starts its own fights and reads the queue of woken skills directly.
 */
#include "battle/buffs/BuffInstance.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/presentation/DelayGauge.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/presentation/UnitActor.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "engine/animation/Animation.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/SpriteText.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

class StatusBarTest : public BattleTest {
protected:
    using Texts = std::vector<std::string>;

    StatusBarTest() {
        Fight({{}}, {{}, {}});
        Game::SetTimeScale(1);
        Step();
    }

    static QFBattleDamage& Numbers() { return *Enemy(0).BattleDamage(); }

    // Of the objects below that group whose clips play.
    static Texts InTheAir(const GameObject& group) {
        // The texts come in the order of the children, and objects whose clip has ended are
        // skipped, so a list also tells which numbers are still visible.
        Texts texts;
        for (const GameObject* object : group.Children()) {
            if (object->GetComponent<Animation>()->IsPlaying())
                texts.push_back(object->GetComponentInChildren<SpriteText>()->Text());
        }
        return texts;
    }
};

TEST_F(StatusBarTest, HitPointsChangeAsEachNumberIsShown) {
    Numbers().SetDamage(true, BattleDamageList{{300}, {.degree = 50, .is_positive = true}, {100}}, &Hero(0));
    EXPECT_EQ(Numbers().GetTotalDamage(), 400);
    EXPECT_EQ(Numbers().GetHealValue(), 50);
    EXPECT_EQ(Numbers().GetDamagedHP(), 550);
    // Nothing has been enabled yet, so even a whole second leaves the hit points untouched.
    RunFor(1);
    EXPECT_EQ(Enemy(0).HP(), 1000);

    Numbers().SetEnable(true);
    Step(2);
    // Each number takes effect by itself, seven frames apart: 1000 - 300 = 700, then 700 + 50 =
    // 750, then 750 - 100 = 650.
    for (const int32_t left : {700, 750, 650}) {
        EXPECT_TRUE(Numbers().IsStarted());
        Step(7);
        EXPECT_EQ(Enemy(0).HP(), left);
    }
    EXPECT_FALSE(Numbers().IsStarted());
    EXPECT_EQ(Numbers().GetTotalDamage(), 0);
    EXPECT_EQ(InTheAir(Numbers().Object()), Texts({"-300", "+50", "-100"}));
    // The third number starts at least 60 higher, because the first two are still in the air below
    // it.
    EXPECT_GE(Numbers().Object().Child(2).localPosition.y, 60);
}

TEST_F(StatusBarTest, EachKindOfNumberHasItsClip) {
    // Healing is looked at before the kind of skill. Without the skill flag, critical and active
    // marks are ignored, so a critical heal gets the plain heal clip and a critical active hit the
    // normal one.
    const struct {
        bool isSkill;
        BattleDamageInfo record;
        const char* clip;
    } cases[] = {
        {true, {}, "DamageFont_Normal"},
        {true, {.is_critical = true}, "DamageFont_Normal_Critical"},
        {true, {.is_active_skill = true}, "DamageFont_Skill"},
        {true, {.is_critical = true, .is_active_skill = true}, "DamageFont_Skill_Critical"},
        {true, {.is_critical = true, .is_positive = true}, "DamageFont_Heal_Critical"},
        {false, {.is_critical = true, .is_positive = true}, "DamageFont_Heal"},
        {false, {.is_critical = true, .is_active_skill = true}, "DamageFont_Normal"},
        {false, {.is_continuous_damage = true}, "DamageFont_Poison_rate"},
    };
    for (const auto& c : cases) {
        TakeSounds();
        Numbers().SetDamage(c.isSkill, {&c.record, 1}, &Hero(0));
        Numbers().SetEnable(true);
        RunFor(0.2);
        EXPECT_TRUE(Numbers().Object().Child(0).GetComponent<Animation>()->IsPlaying(c.clip)) << c.clip;
        // The comparison with a bool means exactly one sound for a harmful skill hit, and none for
        // healing or for damage outside a skill.
        EXPECT_EQ(TakeSounds().size(), c.isSkill && !c.record.is_positive) << c.clip;
        // Lets the clip run out, so that the next case finds its number in the first child again.
        RunFor(1.2);
    }
}

TEST_F(StatusBarTest, ALethalNumberDropsTheRestAndADisplayedOneChangesNothing) {
    Enemy(0).SetHP_DIR(400);
    // Numbers that are only printed leave no event and no change of hit points. They carry a plus
    // sign even though the record is not marked as positive.
    Numbers().SetDamageOnlyPrint(BattleDamageList{{250}});
    Numbers().SetEnable(true);
    EXPECT_EQ(Settle(), Events());
    EXPECT_EQ(InTheAir(Numbers().Object()), Texts({"+250"}));

    // The first number takes all 400 hit points, so the healing of 50 behind it must be dropped;
    // otherwise a fallen unit would gain hit points again.
    Numbers().SetDamage(
        true, BattleDamageList{{.degree = 400, .is_unit_action_damage = true}, {.degree = 50, .is_positive = true}},
        &Hero(0));
    Numbers().SetEnable(true);
    EXPECT_EQ(Settle(), Events({"E0 -400", "E0 falls"}));
    // The fall is reported before the unit counts as dead, so the status has to be waited for.
    ASSERT_TRUE(RunUntil([] { return Enemy(0).STATUS() == BattleSquadSlot::STATUS_TYPE::DIED; }));
    EXPECT_EQ(Enemy(0).UA()->Object().name, "0");
}

TEST_F(StatusBarTest, EffectTextsWaitForTheirTimingAndComeOneByOne) {
    using enum BSUIInfo::Timing;
    BSUIInfo& bar = *Enemy(0).BSUI_INFO();
    const auto add = [&](std::string_view text, BSUIInfo::Timing timing) {
        bar.AddEffectFont(BSUIInfo::FontAnimation::BUFF, text, timing, "Buff_font_UP_Blue");
    };
    add("turn", Turn);
    add("damage", BattleDamage);
    // An empty text is added without showing anything and does not hold up the one after it.
    add("", None);
    add("now", None);
    RunFor(0.3);
    EXPECT_EQ(InTheAir(*bar.EFFECT_FONT_POOL()), Texts({"now"}));

    // Releases the texts that wait for a timing. The damage text comes before the turn text
    // although it was added later, and the two are spaced apart: after 0.1 seconds only the first
    // is there, after 0.25 both are.
    bar.SetPlayEffectFontAll();
    RunFor(0.1);
    EXPECT_EQ(InTheAir(*bar.EFFECT_FONT_POOL()), Texts({"now", "damage"}));
    RunFor(0.15);
    EXPECT_EQ(InTheAir(*bar.EFFECT_FONT_POOL()), Texts({"now", "damage", "turn"}));
}

TEST_F(StatusBarTest, TheTrailOfAGaugeTakesHalfASecond) {
    DelayGauge& gauge = *Enemy(0).bar.hpDelayGauge;
    // A reference to the live value, so each check below reads where the trail is at that moment.
    const float& trail = gauge.Get<ProgressBar>("HP_Gauge_sub_filled").value;
    bool arrived = false;
    gauge.SetValue(0.8f);
    gauge.SetValueWithDelay(0.3f, [&] { arrived = true; });
    EXPECT_EQ(gauge.Get<ProgressBar>("HP_Gauge_filled").value, 0.3f);
    RunFor(0.25);
    // Halfway through, the trail has covered half of the way from 0.8 to 0.3: 0.8 - 0.25 = 0.55.
    // The tolerance allows for the length of a frame.
    EXPECT_NEAR(trail, 0.55f, 0.04f);
    EXPECT_FALSE(arrived);
    RunFor(0.3);
    EXPECT_EQ(trail, 0.3f);
    EXPECT_TRUE(arrived);
}

TEST_F(StatusBarTest, WhoeverLooksSeesTheBarOverAUnitThatCharges) {
    const SlotStatusBar& bar = Hero(0).bar;
    Hero(0).bar.BSUI_visible(true);
    const Vector3 home = bar.OverUnit();
    Hero(0).actions.HitNormal();
    ASSERT_TRUE(RunUntil([&] { return (bar.OverUnit() - home).Length() > 50; }));
    // The text itself is not used; looking at the screen is what must bring the bar to its unit
    // before the distance is measured.
    ScreenText();
    EXPECT_LT((bar.bsuiObject->Position() - bar.OverUnit()).Length(), 0.01f);
}

TEST_F(StatusBarTest, AFullActionGaugeGlowsUntilItsTurnIsOver) {
    const Sprite& glow = Hero(0).bar.bsuiObject->Get<Sprite>("Stat_UI/SP_GaugeSet/SP_Gauge_filled/Ready");
    EXPECT_TRUE(glow.hidden);
    Hero(0).bar.StartActionSpeedGaugeAni();
    RunFor(2);
    EXPECT_FALSE(glow.hidden);
    // The glow has to outlast the filling of the gauge and go out only once the hero has acted.
    Attack(Hero(0));
    EXPECT_TRUE(glow.hidden);
}

TEST_F(StatusBarTest, TheBuffOfDiversityGoesWithTheTextOfItsLastStack) {
    constexpr int32_t kDiversity = 136;
    GiveBuff(Hero(0), kDiversity, &Hero(0));
    for (const int32_t stacks : {1, 0}) {
        RunFor(2);
        // The count is set directly, and showing the text is what lets the buff act on it: with
        // one stack left the buff stays, with none it is gone.
        Hero(0).buffDish.GetBuff(SkillPatternInfo::DIVERSITY)->buffStack.SetStackCount(stacks);
        Hero(0).BSUI_INFO()->AddEffectFont(BSUIInfo::FontAnimation::BUFF, "Saved", BSUIInfo::Timing::None,
                                           "Buff_font_UP_Blue");
        Settle();
        EXPECT_EQ(Hero(0).buffDish.IsExistBuff_DIVERSITY(), stacks > 0);
    }
}

using LethalNumberTest = BattleTest;

// Both units have a skill for every timing, whose value tells which it is.
TEST_F(LethalNumberTest, EachKindOfDeathWakesItsOwnAwakenedSkillsInOrder) {
    using Timing = AwakenedSkillSys::ApplyTiming;
    using enum Timing;
    constexpr Timing kBeforeAnswer = HERO_DEATH_BEFORE_BY_REFLECT_OR_COUNTER_EXCLUDE_NORMAL_ATTACK;
    Fighter watcher;
    for (const Timing timing :
         {HERO_DEATH_BEFORE, kBeforeAnswer, HERO_DEATH_BY_REFLECT_OR_COUNTER, ENEMY_DEATH_BY_ACTIVESKILL, HERO_DEATH,
          ENEMY_DEATH, HERO_DEATH_AFTER, ACTIVESKILL_AFTER}) {
        // The timing's number is also the skill's value, so a queued action can be traced back to
        // the timing that woke it.
        const auto number = static_cast<int32_t>(timing);
        watcher.awakened.push_back(
            {.check_timing = number, .apply_target = kFrontEnemy, .apply_value = number, .apply_pattern = kPlainHit});
    }
    // Each expected timing appears once although both units have a skill for it, so only one side
    // answers each. The last two cases have the same record and differ only in the skill flag,
    // without which the timings for reflected damage are left out.
    const struct {
        const char* what;
        bool isSkill;
        BattleDamageInfo record;
        std::vector<Timing> woken;
    } cases[] = {
        {"attack", true, {.is_normal_attack = true}, {HERO_DEATH, ENEMY_DEATH, HERO_DEATH_AFTER}},
        {"skill",
         true,
         {.is_use_death_before_timing = true},
         {HERO_DEATH_BEFORE, ENEMY_DEATH_BY_ACTIVESKILL, HERO_DEATH, ENEMY_DEATH, HERO_DEATH_AFTER, ACTIVESKILL_AFTER}},
        {"thorns",
         true,
         {.is_use_death_before_timing = true, .is_reflect_damage = true},
         {HERO_DEATH_BEFORE, kBeforeAnswer, HERO_DEATH_BY_REFLECT_OR_COUNTER, HERO_DEATH, ENEMY_DEATH,
          HERO_DEATH_AFTER}},
        {"tick",
         false,
         {.is_use_death_before_timing = true, .is_reflect_damage = true},
         {HERO_DEATH_BEFORE, HERO_DEATH, ENEMY_DEATH, HERO_DEATH_AFTER}},
    };
    // Each case is copied because the lethal degree is filled in here, while the table stays
    // constant.
    for (auto c : cases) {
        Fight({watcher}, {watcher, {}});
        c.record.degree = 1000;
        Enemy(0).BattleDamage()->SetDamage(c.isSkill, {&c.record, 1}, &Hero(0));
        Enemy(0).BattleDamage()->PlayDamage();

        std::vector<Timing> woken;
        // No frame runs between the damage and this loop, so the woken actions are still waiting
        // in the order in which they were queued.
        for (const auto& action : TheBattle().ATB.queues.awakenedActiveSkillQueue)
            woken.push_back(static_cast<Timing>(action.skill->MainSPI().value));
        EXPECT_EQ(woken, c.woken) << c.what;
    }
}

}  // namespace
}  // namespace gh
