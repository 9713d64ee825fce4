/*
 * Checks what a battle's bundle keeps ready and lends out: pooled effects, models, icons and
 * bolts, and the cameras that frame them. Pools are filled while a fight is set up, so a test
 * first adds its rows to the content tables, then calls Fight, and then counts the pooled objects
 * by name. Other tests borrow an object, use it, give it back and borrow it again to see that the
 * same one returns. Effects and bolts advance only as RunFor or Step lets time pass, so those
 * checks stand between measured waits.
 */
#include "battle/presentation/BattleBundle.h"

#include "app/CameraConfig.h"
#include "battle/presentation/BattleShootingHandler.h"
#include "battle/presentation/Bolt.h"
#include "battle/presentation/EffectPreloader.h"
#include "battle/presentation/UnitActor.h"
#include "battle/setup/BattleInfo.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "data/schema/BuffRows.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Screen.h"
#include "engine/view/Camera.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

class BattleBundleTest : public BattleTest {
protected:
    using enum EffectCategory;
    static constexpr int32_t kThreeEnemies = 2013, kAllAllies = 1047, kBlessing = 9800000, kCurse = 9900000;
    static constexpr int32_t kDefenceDown = 202, kStun = 203;

    static BattleBundle& Bundle() { return TheBattle().bundle; }

    // Looks only at the direct children of the pool and compares whole names, so a pooled copy is
    // found only while it lies directly in its pool under the expected name.
    static int Count(std::string_view pool, std::string_view name) {
        return static_cast<int>(std::ranges::count(TheBattle().Root()->Get(pool).Children(), name, &GameObject::name));
    }

    // Adds the effect under a new id and writes that id into both the effect and the skill, which
    // ties them together. The id is 1000 plus the rows already there: with 5 rows it is 1005, and
    // the next call gets 1006 because the table has grown. The skill is taken by value, so the
    // caller's own copy stays without an effect.
    static ActiveSkill WithEffect(ActiveSkill skill, SkillEffect effect) {
        auto& effects = Game::RSC().skill_effect->dic;
        skill.effect_rsc_id = effect.skill_effect_id = 1000 + effects.Count();
        effects.Add(effect.skill_effect_id, effect);
        return skill;
    }

    static ActiveSkill WithBuff(int32_t target, int32_t pattern, int32_t buffId) {
        ActiveSkill skill = SkillOf(target, pattern, 0);
        skill.buff1_rsc_id = buffId;
        return skill;
    }
};

TEST_F(BattleBundleTest, PoolsAsManyEffectsAsOneActionCanShow) {
    const ActiveSkill onEach = WithEffect(SkillOf(kThreeEnemies, kPlainHit, 100),
                                          {.application_type = 1, .main_effect_id = 11, .target_effect_id = 11});
    const ActiveSkill onAll = WithEffect(SkillOf(kThreeEnemies, kPlainHit, 100),
                                         {.application_type = 2, .main_effect_id = 12, .target_effect_id = 12});
    Build::PatternRow(777, Pattern::PATTERN_TYPE::BOOST);
    ActiveSkill twoBuffs = WithBuff(kAllAllies, kBlessing, Build::BuffRow({.pattern_rsc_id = 777}).buff_rsc_id);
    // The second buff goes with this second pattern, so it is prepared for three enemies while the
    // first one is meant for allies.
    twoBuffs.activeSkillPatternInfo.push_back({kThreeEnemies, kCurse, 0, 100});
    twoBuffs.buff2_rsc_id = kDefenceDown;
    Fight({{.skills = {onEach, onAll}}, {.skills = {onEach, twoBuffs}}}, {{}});

    // Three targets need three copies of effect 11, one each, while effect 12 shows its main part
    // once for the whole group and its target part on each enemy. Two heroes carry the skill with
    // effect 11, yet the count is 3 and not 6, since a pool covers the largest single action and
    // not the sum. Only one enemy stands in the wave, so the size follows the skill's target and
    // not the units present.
    EXPECT_EQ(Count("SE_Pool/M", "11"), 3);
    EXPECT_EQ(Count("SE_Pool/M", "12"), 1);
    EXPECT_EQ(Count("SE_Pool/T", "12"), 3);
    EXPECT_EQ(Count("SE_Pool/Buff", "7"), 3) << "although the first buff has no effect";
    // A condition buff that comes with a plain hit pattern, rather than with a blessing or a
    // curse, makes the preloader throw instead of leaving the pool short.
    EXPECT_THROW(EffectPreloader(Bundle(), false).Add_SE_Buff(WithBuff(kFrontEnemy, kPlainHit, kStun)), Error);
}

TEST_F(BattleBundleTest, AConditionIsPreparedOnTheSideThatItLandsOn) {
    // Starts a new fight on every call, so that conditions prepared for one skill are not counted
    // for the next. The pair holds the number of prepared conditions on the hero first and on the
    // enemy second.
    const auto sidesWithStun = [&](const ActiveSkill& skill, bool debuffsAreCopied) {
        Fight({{}}, {{}});
        BuffConditionEffects(Bundle()).AddBuffEFCondition_For(SquadSide::HERO, skill, debuffsAreCopied);
        return std::pair(Hero(0).EF()->Get("Effect_Condition").ChildCount(),
                         Enemy(0).EF()->Get("Effect_Condition").ChildCount());
    };
    const Buff& stunsAttackers =
        Build::BuffRow({.pattern_rsc_id = SkillPatternInfo::ADD_SKILL_BY_DEFENCE, .invoke_rsc_id = kStun});
    EXPECT_EQ(sidesWithStun(WithBuff(kFrontEnemy, kCurse, kStun), false), std::pair(0, 1));
    // The same curse as above, but with copied debuffs the caster's side may receive the stun too,
    // so both sides get one. Lowered defence, in the next check, has no condition to show and
    // prepares nothing on either side.
    EXPECT_EQ(sidesWithStun(WithBuff(kFrontEnemy, kCurse, kStun), true), std::pair(1, 1));
    EXPECT_EQ(sidesWithStun(WithBuff(kFrontEnemy, kCurse, kDefenceDown), true), std::pair(0, 0));
    // The buff itself lands on allies, but the stun that it invokes lands on whoever attacks them,
    // so the enemy's side is the one prepared.
    EXPECT_EQ(sidesWithStun(WithBuff(kAllAllies, kBlessing, stunsAttackers.buff_rsc_id), false), std::pair(0, 1));
}

TEST_F(BattleBundleTest, PoolsModelsForAllThatAUnitCanSummon) {
    ActiveSkill summon = SkillOf(1050, ActivePattern::SUMMON, 0);
    // The summon table is looked up by the id of the active skill, so this must equal the key of
    // the row added below.
    summon.active_skill_rsc_id = 7001;
    Game::RSC().summon->tDic.Add(7001, {{.unit_id = 20004, .summon_number = 2}});
    constexpr int32_t kDream = 214;
    Fight({{.skills = {summon, WithBuff(kFrontEnemy, kCurse, kDream)}}}, {{}});

    // The summoning skill asks for two units of 20004 and gets two models; the model of 20005
    // comes with the buff and lies in a different pool.
    EXPECT_EQ(Count("HeroUnitModelPool", "20004"), 2);
    EXPECT_EQ(Count("SummonUnitModelPool", "20005"), 1);
    GameObject* soul = Bundle().Pick_IDLE_HeroSoulModel();
    ASSERT_TRUE(soul);
    // A picked soul model counts as taken, so a second pick finds none until the first has been
    // handed back.
    EXPECT_FALSE(Bundle().Pick_IDLE_HeroSoulModel());
    Bundle().Make_IDLE_BattleHeroModel(*soul);
    EXPECT_EQ(Bundle().Pick_IDLE_HeroSoulModel(), soul);
}

TEST_F(BattleBundleTest, AnEffectIsLentToOneSlotAndLastsAsLongAsItsParticles) {
    Fight({{}}, {{}});
    // At this scale the seconds given to RunFor are also the seconds of the effect.
    Game::SetTimeScale(1);
    GameObject* hit = Bundle().GiveEF(Hero(0), T, 1);
    ASSERT_TRUE(hit);
    EXPECT_TRUE(hit->IsChildOf(*Hero(0).EF()));
    EXPECT_NEAR(hit->localRotation.EulerAngles().y, 180, 0.1);
    // The only copy hangs below the hero now, and a second request gets null rather than a new
    // copy.
    EXPECT_FALSE(Bundle().GiveEF(Enemy(0), T, 1));

    int begun = 0;
    // The bundle's questions about running effects look through this list, so the borrowed effect
    // has to be entered before it is started.
    Bundle().BEH_T = {hit->GetComponent<BattleEffectHandler>()};
    // The callback waits for the 0.5 seconds: at 0.4 nothing has begun, at 0.8 it has run once and
    // the particles still play, and at 1.0 they are over.
    Bundle().BEH_T[0]->EffectStart(0.5f, [&] { ++begun; });
    RunFor(0.4);
    EXPECT_TRUE(Bundle().IsDuration_BE(T) && begun == 0);
    RunFor(0.4);
    EXPECT_TRUE(!Bundle().IsDuration_BE(T) && Bundle().IsPlaying_BE(T) && begun == 1);
    RunFor(0.2);
    EXPECT_FALSE(Bundle().IsPlaying_BE(T));

    Bundle().ReturnAllEF();
    EXPECT_EQ(Bundle().GiveEF(Enemy(0), T, 1), hit);
}

TEST_F(BattleBundleTest, TheBoltsOfAVolleyLeaveInTurnAndComeBack) {
    Fight({{.row = {.normal_skill = 2}}}, {{}});
    Game::SetTimeScale(1);
    RunFor(1);
    GameObject& volley = *Bundle().GiveEF(Hero(0), B, 1);
    const auto bolts = volley.GetComponentsInChildren<Bolt>();
    auto& handler = *volley.GetComponent<BattleShootingHandler>();
    for (const int shot : {0, 1, 99})
        handler.AddBullet(Enemy(0).GetUnitCampBoard(), 0.1f, 0.2f, 0.1f, true, shot, &volley);
    handler.EffectStart(0);

    RunFor(0.35);
    EXPECT_TRUE(bolts[0]->IsFired() && !bolts[1]->IsFired());
    RunFor(0.2);
    // The first bolt lands between 0.55 and 0.66 seconds after the start. With a flight of a third
    // of a second it must have left between about 0.22 and 0.33, which is why it counts as fired
    // at the check made at 0.35.
    EXPECT_FALSE(Bundle().IsExistArrivedBullet()) << "no flight is shorter than a third of a second";
    RunFor(0.11);
    EXPECT_TRUE(Bundle().IsExistArrivedBullet() && handler.IsPlaying());
    RunFor(0.15);
    EXPECT_FALSE(handler.IsPlaying());
    // Fired bolts hang below the volley again once it is over, so the whole object can be lent for
    // another shot.
    EXPECT_EQ(volley.ChildCount(), handler.BulletCount());
    Bundle().ClearFiredBoltEF();
    EXPECT_FALSE(Bundle().IsExistArrivedBullet());
}

TEST_F(BattleBundleTest, WhatTheContentLacksIsLoggedOnceAndTheBattleStillEnds) {
    const auto withEffect = [](const char* clip, int32_t effectId) {
        // The id serves for both the bolt and the target effect, so one missing id gives two log
        // lines, one for each folder.
        const SkillEffect effect{.move_type = 2,
                                 .application_type = 1,
                                 .animation = clip,
                                 .attack_effect_id = 1,
                                 .bolt_effect_id = effectId,
                                 .target_effect_id = effectId};
        return Build::ActiveRow(WithEffect(SkillOf(kFrontEnemy, kPlainHit, 100), effect)).active_skill_rsc_id;
    };
    // Two units share the missing model, so its single line in the log shows that a lack is
    // reported once and not for each unit.
    const Fighter withoutModel{.hp = 200, .atk = 1, .row = {.img_id = 404}};
    Fight(
        {{.row = {.normal_skill = withEffect("B_attack", 404)}}, {.row = {.normal_skill = withEffect("B_juggle", 1)}}},
        {withoutModel, withoutModel});
    RunTo(BATTLE_STATE::WIN);

    EXPECT_EQ(TakeErrors(), Events({"No effect Prefabs/BattleEF/B/404", "No effect Prefabs/BattleEF/T/404",
                                    "Hero Object is null!\nimg_id : 404", "clipName:B_juggle name : 10001"}));
}

TEST_F(BattleBundleTest, ABattleWithoutItsMapWalksFromWaveToWaveWithBarsOfOneSize) {
    Arrange({{.atk = 5000}}, {{{}}, {{}}, {{}}});
    // Arranging, loading and starting are done apart here because the background can only be
    // changed once the stage exists and must be changed before it is loaded.
    BattleInfo::CurrentStage->background = 404;
    Load();
    Start();
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    ASSERT_TRUE(RunUntil([] { return TheBattle().IsLastWave() && TheBattle().state == BATTLE_STATE::FIGHTING; }, 60));
    EXPECT_NEAR(Enemy(0).bar.bsuiObject->WorldScale().x, 1, 0.001);
    RunTo(BATTLE_STATE::WIN);
    // Three waves are fought without the map, yet the message appears once.
    EXPECT_EQ(std::ranges::count(Logged(), "The map 404 is missing; the battle goes on without one."), 1);
}

TEST_F(BattleBundleTest, AnIconIsPooledOnceAndMadeWhenAllAreInUse) {
    const Fighter caster{.skills = {SkillOf(kFrontEnemy, kPlainHit, 100)}};
    Fight({caster, caster}, {{}});
    // Both casters have the same skill and share one icon and one scope icon, while the
    // enhancement mark is made for each of them.
    EXPECT_EQ(Count("SkillIconPool", "101"), 1);
    EXPECT_EQ(Count("SkillScopeIconPool", "202"), 1);
    EXPECT_EQ(Count("SkillEnhancedMarkPool", "Mark_Enhance"), 2);

    // Both icons are taken before the loop body runs, so the second request meets an empty pool
    // and makes a new icon. That is why two lie in the pool afterwards.
    for (GameObject* icon : {Bundle().PopSkillIcon_FromPool(101), Bundle().PopSkillIcon_FromPool(101)}) {
        icon->GetComponent<Sprite>()->color = Color::Red();
        Bundle().PushSkillIcon_IntoPool(*icon);
    }
    EXPECT_EQ(Count("SkillIconPool", "101"), 2);
    // The icon went back red, so white proves that its colour is reset on the way through the
    // pool.
    EXPECT_EQ(Bundle().PopSkillIcon_FromPool(101)->GetComponent<Sprite>()->color, Color::White());
}

TEST_F(BattleBundleTest, TheCamerasFitTheBattleAndTheScreen) {
    CameraConfig& rig = *CameraConfig::Instance();
    const Stage third{.lv = 3};
    const struct {
        int width;
        DUNGEON_CATEGORY category;
        float fieldOfView;
        const char* closeUp;
    } cases[] = {
        {1280, DUNGEON_CATEGORY::NORMAL, 17, "DirectCam_hero_buff_1.ready"},
        {1440, DUNGEON_CATEGORY::TOWER_OF_TREASURE, 20, "DirectCam_hero_buff_1.ready"},
        {960, DUNGEON_CATEGORY::WORLD_BOSS, 26, "DirectCam_hero_buff_1.ready_4x3"},
    };
    for (const auto& c : cases) {
        Screen::SetSize(c.width, 720);
        Step();
        rig.SetBattleFOV(c.category, &third);
        EXPECT_EQ(rig.FieldCam().fieldOfView, c.fieldOfView);
        // Nothing is compared here; it is enough that every clip index below CAMERA_ANI_MAX can be
        // played at this screen size.
        for (int clip = 0; clip < CameraConfig::CAMERA_ANI_MAX; ++clip) rig.DirectionCamAnimationPlay(clip);

        const auto& clips = rig.Get<Animation>("Direction Camera");
        // Given two clips, the rig plays the first at once and goes on to the second by itself. At
        // 960 by 720, a 4:3 screen, the first is replaced by its own 4x3 version.
        rig.DirectionCamAnimationPlay(CameraConfig::HERO_BUFF_READY, CameraConfig::HERO_BUFF_CASTING);
        EXPECT_TRUE(clips.IsPlaying(c.closeUp));
        EXPECT_TRUE(RunUntil([&] { return clips.IsPlaying(rig.GetAnimationClip(CameraConfig::HERO_BUFF_CASTING)); }));
    }
}

}  // namespace
}  // namespace gh
