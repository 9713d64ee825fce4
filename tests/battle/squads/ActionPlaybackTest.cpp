#include "app/Game.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/BattleEffectHandler.h"
#include "battle/presentation/UnitActor.h"
#include "battle/squads/BattleLogManager.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class ActionPlaybackTest : public BattleTest {
protected:
    using PlayStep = BattleLog::PLAY_STATE;
    static constexpr int32_t kBlow = 1, kShot = 2;  // Effects of the sample data.

    static BattleLogManager& Player() { return TheBattle().logManager; }
    static SkillEffect& Effect(int32_t id) { return *Game::RSC().skill_effect->dic.Find(id); }

    // The record of the action that has been started, when that step is its next.
    static BattleLog& PlayTo(PlayStep step) {
        if (!RunUntil([&] { return Player().GetCurLog() && Player().GetCurLog()->playST == step; })) {
            throw Error("the action does not come to that step");
        }
        return *Player().GetCurLog();
    }
};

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
        Effect(kBlow) = blow;
    }
    for (const std::string& error : TakeErrors()) {
        EXPECT_TRUE(error.find("EF") != std::string::npos)
            << "only the effects that were not loaded are reported, not " << error;
    }
}

TEST_F(ActionPlaybackTest, EachTargetTakesItsOwnNumberOfHits) {
    Fight({{}}, {{}, {}});
    Hero(0).actions.HitNormal();
    BattleLog& log = PlayTo(PlayStep::SKILL_CAST_END);
    log.targetSet.AddTarget(Enemy(1).unit_id, Enemy(1).rsc_id, BattleTargetSquad::TARGET_TYPE::SUB);
    log.variableTargetCountList = {0, 2};

    PlayTo(PlayStep::PATTERN_TARGET_EFFECT1);
    ASSERT_EQ(log.Bundle().BEH_T.size(), 1u);
    EXPECT_LT(Distance(log.Bundle().BEH_T[0]->Object().Position(), Enemy(1).EF()->Position()),
              Distance(log.Bundle().BEH_T[0]->Object().Position(), Enemy(0).EF()->Position()));
    Player().WaveSkip();
    EXPECT_TRUE(Player().IsFinished());
}

TEST_F(ActionPlaybackTest, AnAttackerStopsWhereItsEffectSays) {
    using enum SkillEffect::MOVE_TYPE;
    Fight({{}}, {{.place = 3}});
    Hero(0).actions.HitNormal();
    const BattleLog& log = PlayTo(PlayStep::SKILL_CAST_END);

    const BattleSquad &heroes = TheBattle().heroSquad, &enemies = TheBattle().enemySquad;
    const Vector3 gap{80, 0, 0}, root = log.Bundle().BattleRootObject()->Position();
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
    Random::SetOracle([&](int from, int below) -> std::optional<int> {
        if (from != 0 && from != 1) return {};
        return std::exchange(frame, Time::FrameCount()) == Time::FrameCount() ? below - 1 : from;
    });
    Settle();
    Random::SetOracle({});
    EXPECT_EQ(Enemy(0).HP(), 900);
    EXPECT_EQ(runs, 1);
}

TEST_F(ActionPlaybackTest, AStepThatFailsIsReportedOnceAndTheBlowStillLands) {
    Fight({{}}, {{}});
    Hero(0).actions.HitNormal();
    PlayTo(PlayStep::SKILL_CAST_END);
    const SkillEffect blow = Effect(kBlow);
    Effect(kBlow).ani_timing = 99;
    Settle();
    Effect(kBlow) = blow;
    EXPECT_EQ(TakeErrors().size(), 1u);
    EXPECT_EQ(Enemy(0).HP(), 900);
}

// They are queued in the opposite order.
TEST_F(ActionPlaybackTest, AwakenedSkillsStrikeThenReviveThenCureAndWaitForNobodyWhoCannotStir) {
    constexpr int32_t kSelf = 1050, kLastCure = 201199, kResurrect = 603103;
    Build::PatternRow(kResurrect, Pattern::PATTERN_TYPE::REVIVAL);
    Build::PatternRow(kLastCure, Pattern::PATTERN_TYPE::HEAL);
    Fight({{}}, {{}, {}, {}});
    GiveBuff(Enemy(0), Build::Bane(SkillPatternInfo::STUN));
    GiveBuff(Enemy(2), Build::Bane(SkillPatternInfo::FASCINATED));
    Enemy(1).KillUnit();
    Enemy(2).KillUnit();
    Settle();

    const auto queue = [](BattleSquadSlot& slot, int32_t target, int32_t pattern, int32_t value) {
        auto& entry = TheBattle().ATB.queues.awakenedActiveSkillQueue.emplace_back();
        entry.slot = &slot;
        ActiveSkill made = Build::ActiveRow(SkillOf(target, pattern, value));
        made.bMadeByAwaken = true;
        entry.skill = std::make_shared<ActiveSkill>(made);
    };
    queue(Enemy(1), kSelf, kLastCure, 100);
    for (const int place : {0, 1, 2}) queue(Enemy(place), kSelf, kResurrect, 50);
    queue(Enemy(0), kFrontEnemy, kPlainHit, 100);
    queue(Enemy(0), ActiveSkillPatternInfo::PREVETARGET_INDEX, kPlainHit, 100);  // It has no target, and is skipped.
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100", "H0 -100", "E1 +500", "E1 +100"}));
}

TEST_F(ActionPlaybackTest, ASubstituteCastsForADreamerAndLeavesAndWithoutOneTheDreamerCasts) {
    ActiveSkill lullaby = SkillOf(kFrontEnemy, 9900000, 0);
    lullaby.buff1_rsc_id = Build::Bane(SkillPatternInfo::DREAM, 4);
    Fight({{.skills = {lullaby}}}, {{.skills = {SkillOf(kFrontEnemy, kPlainHit, 300)}}});
    BattleSquadSlot& dreamer = Enemy(0);
    const UnitActor* own = dreamer.UA();
    GiveBuff(dreamer, lullaby.buff1_rsc_id);
    EXPECT_EQ(Attack(dreamer), Events({"E0 attacks", "H0 -100"})) << "a normal attack is its own";

    dreamer.actions.HitSkill(0);
    const BattleLog& log = PlayTo(PlayStep::ATTACK);
    ASSERT_TRUE(dreamer.substitute.isSkillInterruptUnit());
    EXPECT_EQ(log.skill, dreamer.substitute.GetSkillInterruptUnitFirstSkill());
    EXPECT_NE(dreamer.UA(), own);
    Settle();
    EXPECT_EQ(dreamer.UA(), own);

    std::vector<SummonItem>& creatures = *Game::RSC().summon->tDic.Find(SkillPatternInfo::DREAM);
    const std::vector<SummonItem> kept = std::exchange(creatures, {});
    Hero(0).SetHP(1000);
    Cast(dreamer);
    creatures = kept;
    EXPECT_EQ(Hero(0).HP(), 700);

    const auto* haze = dreamer.EF()->Get("Effect_Condition").GetComponentInChildren<ParticleSystem>();
    ASSERT_TRUE(haze && haze->IsPlaying());
    for (int turn = 0; turn < 4; ++turn) Turn(dreamer);
    EXPECT_FALSE(haze->IsPlaying());
}

}  // namespace
}  // namespace gh
