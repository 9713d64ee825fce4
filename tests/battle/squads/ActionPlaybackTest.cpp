/*
 * Plays small fights step by step and checks how an action is shown: where actors, bolts, pictures
 * and cameras are at a given step, and whether the damage still lands. A test sets up a fight,
 * starts an action and lets PlayTo run frames until the wanted step, where the live log can be
 * read or altered before Settle or WaveSkip brings the action to its end. Effects are changed by
 * writing to the loaded rows themselves, so a change reaches an action that is already under way,
 * and a test that needs the old values again keeps a copy.
 */
#include "app/CameraConfig.h"
#include "app/Game.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/BattleEffectHandler.h"
#include "battle/presentation/Bolt.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/view/Camera.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class ActionPlaybackTest : public BattleTest {
protected:
    using PlayStep = BattleLog::PLAY_STATE;
    static constexpr int32_t kBlow = 1, kShot = 2;  // Effects of the sample data.

    static constexpr int32_t kItself = TargetingPattern::TARGET_MYSLEF, kEveryEnemy = TargetingPattern::TARGET_ENEMY;

    static BattleLogManager& Player() { return TheBattle().logManager; }
    // Gives the loaded row, not a copy, and the id must exist because the result of the search is
    // dereferenced at once.
    static SkillEffect& Effect(int32_t id) { return *Game::RSC().skill_effect->dic.Find(id); }

    // The record of the action that has been started, when that step is its next.
    static BattleLog& PlayTo(PlayStep step) {
        // The log is tested for null first, since no action may be current yet. Failure is thrown
        // because gtest's ASSERT macros cannot leave a function that returns a value, and callers
        // use the reference straight away.
        if (!RunUntil([&] { return Player().GetCurLog() && Player().GetCurLog()->playST == step; })) {
            throw Error("the action does not come to that step");
        }
        return *Player().GetCurLog();
    }

    // The places of the enemies at which bolts arrive while that step lasts.
    std::vector<int> BoltArrivals(PlayStep step) {
        const BattleLog& log = PlayTo(step);
        std::vector<int> places;
        // Collected once, when the step is reached, so a bolt has to exist by then to be followed.
        const std::vector<Bolt*> bolts = GameObject::FindComponentsInScenes<Bolt>();
        EXPECT_TRUE(RunUntil([&] {
            // The sampling is done inside the condition, so it happens at each check, including
            // the one that finds the step over.
            firedAtMost = std::max(firedAtMost, static_cast<int>(std::ranges::count_if(bolts, &Bolt::IsFired)));
            for (const Bolt* bolt : bolts) {
                for (const BattleSquadSlot* enemy : TheBattle().enemySquad.Living()) {
                    const Vector3 mark = enemy->GetUnitCampBoard()->Position() + Bolt::positonVector;
                    const int place = enemy->GetSlotCampBoardIndex();
                    // A bolt stays within 10 units of its mark for several frames, so a place is
                    // noted only when it differs from the last one noted. Places 2, 2, 1, 2 become
                    // 2, 1, 2: a return to an earlier place still counts.
                    const bool isNew = places.empty() || places.back() != place;
                    if (isNew && Distance(bolt->Object().Position(), mark) <= 10) places.push_back(place);
                }
            }
            return log.playST != step;
        }));
        return places;
    }

    // The most bolts found fired at one check. BoltArrivals raises it, so it has to be read after
    // that call.
    int firedAtMost = 0;
};

// Each case alters the row used by the normal attack and expects the same two events. The large HP
// lets one enemy outlast the six blows of 100.
TEST_F(ActionPlaybackTest, EveryWayOfShowingAHitLandsItOnce) {
    Fight({{}}, {{.hp = 100'000}});
    const SkillEffect blow = Effect(kBlow);
    const struct {
        const char* way;
        void (*change)(SkillEffect&);
    } cases[] = {
        {"a run", [](SkillEffect&) {}},
        {"a jump", [](SkillEffect& effect) { effect.ani_timing = 1; }},
        {"a bolt", [](SkillEffect& effect) { effect = Effect(kShot); }},
        {"a main effect", [](SkillEffect& effect) { effect.main_effect_id = 14; }},
        {"a bolt that does not exist", [](SkillEffect& effect) { effect.bolt_effect_id = 987; }},
        {"a target effect that does not exist", [](SkillEffect& effect) { effect.target_effect_id = 987; }},
    };
    for (const auto& [way, change] : cases) {
        change(Effect(kBlow));
        EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100"})) << way;
        // Put back after each case, or the changes would add up.
        Effect(kBlow) = blow;
    }
    // The id 987 in the last two cases may lead to error reports, which are accepted as long as
    // they mention an effect by "EF".
    for (const std::string& error : TakeErrors()) {
        EXPECT_TRUE(error.find("EF") != std::string::npos)
            << "only the effects that were not loaded are reported, not " << error;
    }
}

TEST_F(ActionPlaybackTest, EachTargetTakesItsOwnNumberOfHits) {
    Fight({{}}, {{}, {}});
    Hero(0).actions.HitNormal();
    BattleLog& log = PlayTo(PlayStep::SKILL_CAST_END);
    // A second target is added by hand before the hits begin. The counts follow the order of the
    // targets, so Enemy(0) gets none and Enemy(1) gets two.
    log.targetSet.AddTarget(Enemy(1).unit_id, Enemy(1).rsc_id, BattleTargetSquad::TARGET_TYPE::SUB);
    log.variableTargetCountList = {0, 2};

    PlayTo(PlayStep::PATTERN_TARGET_EFFECT1);
    ASSERT_EQ(log.Bundle().BEH_T.size(), 1u);
    // Comparing the two distances shows whose effect it is without depending on its exact offset
    // from the target.
    EXPECT_LT(Distance(log.Bundle().BEH_T[0]->Object().Position(), Enemy(1).EF()->Position()),
              Distance(log.Bundle().BEH_T[0]->Object().Position(), Enemy(0).EF()->Position()));
    Player().WaveSkip();
    EXPECT_TRUE(Player().IsFinished());
}

TEST_F(ActionPlaybackTest, ABoltFliesToEachTargetThatTakesAHit) {
    ActiveSkill volley = SkillOf(kEveryEnemy, ActivePattern::HIT_PERCENT, 100);
    volley.effect_rsc_id = kShot;
    volley.count = 2;
    Fight({{.skills = {volley}}}, {{}, {}, {}});
    Hero(0).actions.HitSkill(0);
    // Of the three targets the first takes no hit, so no bolt may arrive at place 0 and no more
    // than two may be in flight.
    PlayTo(PlayStep::ATTACK).variableTargetCountList = {0, 2, 2};
    EXPECT_THAT(BoltArrivals(PlayStep::BOLT), testing::Each(testing::Ne(0)));
    // This also proves that bolts flew at all, since Each is satisfied by an empty list.
    EXPECT_EQ(firedAtMost, 2);
    Player().WaveSkip();
}

TEST_F(ActionPlaybackTest, ASplashHopsFromTargetToTargetBeforeAnybodyIsHurt) {
    Fighter caster{.atk = 10};
    for (const int32_t target : {TargetingPattern::TARGET_SPLASH, TargetingPattern::TARGET_SPLASH_MULTY}) {
        caster.skills.push_back(SkillOf(target, ActivePattern::HIT_PERCENT, 100));
        caster.skills.back().effect_rsc_id = kShot;
    }
    Fight({caster}, {{}, {}, {}});
    for (const int skill : {0, 1}) {
        // Restored before each cast, so that the losses of the second skill are measured from 1000
        // again and not from what the first one left.
        for (BattleSquadSlot* enemy : TheBattle().enemySquad.Living()) enemy->SetHP(1000);
        Hero(0).actions.HitSkill(skill);
        std::vector<int> chain;
        // The expected chain is read from the log before the bolt sets off, then compared with the
        // arrivals in order, not merely as a set.
        for (const BattleSquadSlot* slot : ActionEffects::SplashChainOf(PlayTo(PlayStep::ATTACK))) {
            chain.push_back(slot->GetSlotCampBoardIndex());
        }
        // With fewer than two places there would be no hop to check.
        ASSERT_GE(chain.size(), 2u);
        EXPECT_EQ(BoltArrivals(PlayStep::BOLT_SPLASH), chain);
        // BoltArrivals returns once the splash step is over, so full HP here means that the hops
        // came before the damage.
        EXPECT_EQ(Enemy(0).HP(), 1000);
        Settle();
        for (const int place : chain) EXPECT_LT(Enemy(place).HP(), 1000);
    }
}

TEST_F(ActionPlaybackTest, ASkillOfManyHitsSwingsForEachButNotBeyondItsAction) {
    ActiveSkill flurry = SkillOf(kFrontEnemy, ActivePattern::HIT_PERCENT, 100);
    flurry.count = 3;
    Effect(kBlow).ani_repeat = 1;
    Fight({{.skills = {flurry}}}, {{}});
    // Counts swings by time: it adds up the frames spent in the attack animation over five game
    // seconds and divides by the length of one swing. Three swings last 2.1 seconds, and 2.1 / 0.7
    // = 3; rounding absorbs a few frames more or less.
    const auto swingsInFiveSeconds = [] {
        constexpr float kOneSwing = 0.7f;
        float seconds = 0;
        for (const double end = Time::ExactGameTime() + 5; Time::ExactGameTime() < end; Step()) {
            if (Hero(0).AniState() == CHAR_ANI_STATE::CHAR_ANI_B_ATTACK) seconds += Game::avgFrameTime;
        }
        return std::lround(seconds / kOneSwing);
    };
    Hero(0).actions.HitSkill(0);
    EXPECT_EQ(swingsInFiveSeconds(), 3);

    Hero(0).actions.HitSkill(0);
    // Here the action is cut short at its first effect, and counting starts only after the skip.
    // What remains of the animation must round to one swing, not go on to three.
    PlayTo(PlayStep::ATTACK_EFFECT);
    Player().WaveSkip();
    EXPECT_EQ(swingsInFiveSeconds(), 1);
}

TEST_F(ActionPlaybackTest, ACastIsShownCloseUpWithOnlyTheCasterAndItsTargetsLit) {
    constexpr int32_t kHealingLight = 22;
    ActiveSkill shot = SkillOf(kFrontEnemy, kPlainHit, 100), cure = SkillOf(kItself, ActivePattern::CURE_PERCENT, 100);
    shot.effect_rsc_id = kShot;
    cure.effect_rsc_id = kHealingLight;
    const Fighter caster{.skills = {SkillOf(kFrontEnemy, kPlainHit, 100), shot, cure}};
    Fight({caster, {}}, {caster, {}});
    // One mark each for H0, H1, E0 and E1, in that order: '*' when the red part of the skeleton's
    // colour is above 0.3, '.' when it is darkened. "*.*." is thus the first of each side.
    const auto lit = [] {
        std::string marks;
        for (const BattleSquadSlot* slot : {&Hero(0), &Hero(1), &Enemy(0), &Enemy(1)}) {
            marks += slot->UA()->GetSA()->color.r > 0.3f ? '*' : '.';
        }
        return marks;
    };
    const auto films = [](const std::string& clip) {
        return Game::directionCam->Object().GetComponentInParent<Animation>()->IsPlaying(
            CameraConfig::ClipForScreen("DirectCam_" + clip));
    };
    const struct {
        BattleSquadSlot& slot;
        int skill;
        std::string clip, lit;
    } cases[] = {
        {Hero(0), 0, "hero_melee", "*.*."},
        {Hero(0), 2, "hero_buff", "*..."},
        {Enemy(0), 1, "enemy_range", "*.*."},
    };
    for (const auto& [slot, skill, clip, marks] : cases) {
        slot.actions.HitSkill(skill);
        PlayTo(PlayStep::SKILL_CAST_END);
        // The field camera has to be off while the close-up is filmed.
        EXPECT_FALSE(Game::fieldCam->IsActiveAndEnabled());
        EXPECT_TRUE(films(clip + "_1.ready")) << clip;
        EXPECT_EQ(lit(), marks) << clip;
        PlayTo(PlayStep::ATTACK);
        EXPECT_TRUE(films(clip + "_2.casting")) << clip;
        Settle();
        EXPECT_EQ(lit(), "****");
    }
}

TEST_F(ActionPlaybackTest, AnAttackClipMovesTheSkillsPictureOntoTheGrid) {
    Fight({{}}, {{.place = 6}});
    const GameObject& picture = Hero(0).UA()->GetUT()->Object().Get("skill_object");
    // A copy, whereas the picture is held by reference, so the later comparison is between its
    // present place and the one it started from.
    const Vector3 rest = picture.localPosition;
    const BattleSquad &heroes = TheBattle().heroSquad, &enemies = TheBattle().enemySquad;
    const std::pair<void (ActionMovement::*)(bool), Vector3> cases[] = {
        {&ActionMovement::SetASERowSatrt, enemies.CampPosition(5)},
        {&ActionMovement::SetASEColSatrt, enemies.CampPosition(7)},
        {&ActionMovement::SetASEFrontSatrt, enemies.CampPosition(6)},
        {&ActionMovement::SetASEHeroCenterSatrt, heroes.CampPosition(4)},
        {&ActionMovement::SetASEHeroSatrt, heroes.CampPosition(0)},
        {&ActionMovement::SetASEEnemyCenterSatrt, enemies.CampPosition(4)},
    };
    // The request is made during ATTACK and its result read in MAIN. After Settle the picture must
    // be back at rest, which also gives the next case the same start.
    for (const auto& [request, place] : cases) {
        Hero(0).actions.HitNormal();
        PlayTo(PlayStep::ATTACK);
        (Player().movement.*request)(true);
        PlayTo(PlayStep::MAIN);
        EXPECT_LT(Distance(picture.Position(), place), 1);
        Settle();
        EXPECT_EQ(picture.localPosition, rest);
    }
}

TEST_F(ActionPlaybackTest, AnAttackerStopsWhereItsEffectSays) {
    using enum SkillEffect::MOVE_TYPE;
    Fight({{}}, {{.place = 3}});
    Hero(0).actions.HitNormal();
    const BattleLog& log = PlayTo(PlayStep::SKILL_CAST_END);

    const BattleSquad &heroes = TheBattle().heroSquad, &enemies = TheBattle().enemySquad;
    const Vector3 gap{80, 0, 0}, root = log.Bundle().BattleRootObject()->Position();
    // The stored vectors are relative to the root of the battle, so its position is added to
    // compare them with world positions.
    const auto spot = [&](size_t index) { return log.Bundle().GetZeroCampVec()[index] + root; };
    const std::pair<SkillEffect::MOVE_TYPE, Vector3> cases[] = {
        {MOVE_OPPONENT_CENTER, enemies.CampPosition(4) - gap},
        {MOVE_CENTER, heroes.CampPosition(4) + Vector3{80, 10, -50}},
        {MOVE_ZEROZONE_OUR_ROW_SAME, spot(0)},
        {MOVE_ZEROZONE_OUR_COL_CENTER, spot(1)},
        {MOVE_ZEROZONE_OPPONENT_ROW_SAME, spot(3)},
        {MOVE_ZEROZONE_OPPONENT_COL_CENTER, spot(4)},
        {MOVE_ZEROZONE_OPPONENT_BETWEEN_THE_ROWS, (spot(3) + spot(4)) / 2},
        {MOVE, enemies.CampPosition(3) - gap},
    };
    for (const auto& [move, goal] : cases) {
        Effect(kBlow).move_type = static_cast<int32_t>(move);
        // Only the goal is worked out again here. No frame passes between the cases, so one halted
        // action serves them all.
        Player().movement.SetMeleeForwardPos(log);
        EXPECT_LT(Distance(Player().movement.ForwardPosition(), goal), 1) << static_cast<int>(move);
    }
    PlayTo(PlayStep::ATTACK);
    EXPECT_LE(Distance(Hero(0).UA()->Object().Position(), enemies.CampPosition(3) - gap), 5);
    Settle();
}

TEST_F(ActionPlaybackTest, WhatWaitsForTheLastHitRunsThoughTheSecondPatternFailsItsLastDraw) {
    ActiveSkill skill = SkillOf(kFrontEnemy, kPlainHit, 100);
    skill.activeSkillPatternInfo.push_back({kFrontEnemy, kPlainHit, 100, 50});
    Fight({{.skills = {skill}}}, {{}});
    Hero(0).actions.HitSkill(0);
    PlayTo(PlayStep::PATTERN_TARGET_EFFECT1);
    int runs = 0;
    Player().SetFinalAttackAction([&] { ++runs; });

    // The two draws of the step's last frame disagree.
    int64_t frame = -1;
    // Steers draws that start at 0 or 1 and leaves the others alone. The first such draw in a
    // frame gets the lowest value, later ones in that frame the highest: for 0 to below 100, that
    // is 0 and then 99.
    Random::SetOracle([&](int from, int below) -> std::optional<int> {
        if (from != 0 && from != 1) return {};
        return std::exchange(frame, Time::FrameCount()) == Time::FrameCount() ? below - 1 : from;
    });
    Settle();
    // Removed before the test ends, because the oracle refers to the local variable frame.
    Random::SetOracle({});
    // One hit of 100 has landed, so the second pattern added none, yet the waiting action must
    // have run exactly once.
    EXPECT_EQ(Enemy(0).HP(), 900);
    EXPECT_EQ(runs, 1);
}

TEST_F(ActionPlaybackTest, AStepThatFailsIsReportedOnceAndTheBlowStillLands) {
    Fight({{}}, {{}});
    Hero(0).actions.HitNormal();
    PlayTo(PlayStep::SKILL_CAST_END);
    const SkillEffect blow = Effect(kBlow);
    // Set only after the cast has ended, so that the failure falls in a later step of an action
    // already under way.
    Effect(kBlow).ani_timing = 99;
    Settle();
    Effect(kBlow) = blow;
    EXPECT_EQ(TakeErrors().size(), 1u);
    EXPECT_EQ(Enemy(0).HP(), 900);
}

TEST_F(ActionPlaybackTest, ASubstituteCastsForADreamerAndLeavesAndWithoutOneTheDreamerCasts) {
    ActiveSkill lullaby = SkillOf(kFrontEnemy, ActivePattern::DBUFF_APPLY, 0);
    lullaby.buff1_rsc_id = Build::Bane(SkillPatternInfo::DREAM, 4);
    Fight({{.skills = {lullaby}}}, {{.skills = {SkillOf(kFrontEnemy, kPlainHit, 300)}}});
    BattleSquadSlot& dreamer = Enemy(0);
    const UnitActor* own = dreamer.UA();
    // The buff is given directly; the hero's own skill is not cast.
    GiveBuff(dreamer, lullaby.buff1_rsc_id);
    EXPECT_EQ(Attack(dreamer), Events({"E0 attacks", "H0 -100"})) << "a normal attack is its own";

    dreamer.actions.HitSkill(0);
    const BattleLog& log = PlayTo(PlayStep::ATTACK);
    ASSERT_TRUE(dreamer.substitute.isSkillInterruptUnit());
    // The log must carry the substitute's skill rather than the dreamer's, and the slot shows
    // another actor until the action is over.
    EXPECT_EQ(log.skill, dreamer.substitute.GetSkillInterruptUnitFirstSkill());
    EXPECT_NE(dreamer.UA(), own);
    Settle();
    EXPECT_EQ(dreamer.UA(), own);

    std::vector<SummonItem>& creatures = *Game::RSC().summon->tDic.Find(SkillPatternInfo::DREAM);
    // Empties the list of creatures for this buff, so that no substitute can be found. The list is
    // shared data and is put back right after the cast.
    const std::vector<SummonItem> kept = std::exchange(creatures, {});
    Hero(0).SetHP(1000);
    Cast(dreamer);
    creatures = kept;
    // The dreamer's own skill deals 300 percent, three times the 100 of its normal attack: 1000 -
    // 300 = 700.
    EXPECT_EQ(Hero(0).HP(), 700);

    const auto* haze = dreamer.EF()->Get("Effect_Condition").GetComponentInChildren<ParticleSystem>();
    ASSERT_TRUE(haze && haze->IsPlaying());
    // The effect has to stop with the buff, which was built with 4, hence four turns.
    for (int turn = 0; turn < 4; ++turn) Turn(dreamer);
    EXPECT_FALSE(haze->IsPlaying());
}

}  // namespace
}  // namespace gh
