#include "app/Game.h"
#include "battle/squads/BattleLogManager.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/base/Time.h"
#include "support/BattleTest.h"

namespace gh {

namespace {

constexpr int32_t kStun = 203, kPoison = 204, kSilence = 206;
constexpr int32_t kTough = 1'000'000;

class BattleATBTest : public BattleTest {
protected:
    static BattleATB& ATB() { return TheBattle().ATB; }
    static Fighter Caster(int32_t speed = 1) {
        return {.hp = kTough,
                .speed = speed,
                .skills = {SkillOf(kFrontEnemy, kPlainHit, 200), SkillOf(kFrontEnemy, kPlainHit, 300)}};
    }

    Events Actions(int count) {
        Events events = Play(count);
        std::erase_if(events, [](const std::string& event) { return event.find_first_of("+-") != std::string::npos; });
        return events;
    }
    static double GameSecondsUntilAnAction() {
        const double start = Time::ExactGameTime();
        TheBattle().state = BATTLE_STATE::FIGHTING;
        EXPECT_TRUE(RunUntil([] { return !TheBattle().logManager.IsFinished(); }));
        return Time::ExactGameTime() - start;
    }
};

TEST_F(BattleATBTest, TheFasterActMoreOftenAndTiesGoToHeroesThenToLowerPlaces) {
    Fight({{.hp = kTough, .speed = 100, .place = 8}, {.hp = kTough, .speed = 100, .place = 5}},
          {{.hp = kTough, .speed = 100}, {.hp = kTough, .speed = 250}});

    EXPECT_EQ(Actions(6), Events({"E1 attacks", "E1 attacks", "H5 attacks", "H8 attacks", "E0 attacks", "E1 attacks"}));
    EXPECT_EQ(TheBattle().global_total_turn_count_for_all, 6);
    EXPECT_EQ(TheBattle().global_total_turn_count_for_heroes, 2);
}

TEST_F(BattleATBTest, InOneStepTheFullerGaugeGoesBeforeTheFasterUnitAndTheExcessIsLost) {
    Fight({{.speed = 100}}, {{.speed = 101}});
    Hero(0).SetADDED_ACTION_SPEED(BattleATB::ACTION_SPEED_MAX - 1);
    Enemy(0).SetADDED_ACTION_SPEED(BattleATB::ACTION_SPEED_MAX - 1000);

    EXPECT_EQ(Actions(1), Events({"H0 attacks"}));
    EXPECT_EQ(Hero(0).ADDED_ACTION_SPEED(), 0);
    EXPECT_EQ(Enemy(0).ADDED_ACTION_SPEED(), BattleATB::ACTION_SPEED_MAX - 1000 + 101 * 250);  // At time scale 2.5.
}

TEST_F(BattleATBTest, ADueUnitThatFallsOrIsStunnedDoesNotAttack) {
    Fight({{.atk = 1000}}, {{}, {}, {}});
    GiveBuff(Enemy(1), kStun);

    EXPECT_EQ(Actions(2), Events({"H0 attacks", "E0 falls", "E1 loses 203", "E2 attacks"}));
    EXPECT_EQ(TheBattle().global_total_turn_count_for_all, 3);  // The stunned one has spent its turn.
}

TEST_F(BattleATBTest, WhatTicksPlaysBeforeItsHoldersAttack) {
    Fight({{}}, {{.speed = 1}});
    GiveBuff(Hero(0), kPoison, &Enemy(0));

    EXPECT_EQ(Actions(2), Events({"H0 triggers", "H0 attacks"}));
    EXPECT_LT(Hero(0).HP(), 1000);
}

TEST_F(BattleATBTest, QueuedActionsGoByKindAndThoseThatHaveBecomeImpossibleAreDropped) {
    Fight({Caster(), Caster(), Caster(), Caster()}, {{.hp = kTough, .speed = 1}});
    GiveBuff(Hero(2), kSilence);
    GiveBuff(Hero(3), kStun);
    BattleTargetSet targets;
    targets.AddTarget(Enemy(0).unit_id, Enemy(0).rsc_id, BattleTargetSquad::TARGET_TYPE::MAIN);

    ActionQueues& queues = ATB().queues;
    queues.AddAdditionSkill(Hero(2), 0);
    queues.AddAdditionSkill(Hero(2), ActionQueues::kNormalAttack);
    queues.AddRepeatSkill(Hero(1), targets, false);
    queues.AddCounter(Hero(3), Enemy(0), true);
    queues.AddCounter(Hero(0), Enemy(0), true);
    queues.AddCounter(Enemy(0), Hero(0), true);
    queues.AddAdditionSkill(Enemy(0), ActionQueues::kNormalAttack);
    queues.InitAttackQueue(Enemy(0));

    // The dropped counter of the stunned hero lets the repeat pass the next counter.
    const Events actions = Actions(3);
    ASSERT_EQ(actions.size(), 3u);
    EXPECT_EQ(actions[0], "H1 repeats");
    EXPECT_EQ(actions[1], "H0 counters");
    EXPECT_TRUE(actions[2].starts_with("H2 "));
    EXPECT_FALSE(queues.Trigger());
    EXPECT_EQ(targets.repeat_count, 0);
}

TEST_F(BattleATBTest, WhoeverStandsInAFallenUnitsPlaceDoesNotUseItsSkills) {
    Fight({{}}, {{.hp = kTough, .speed = 1}});
    BattleTargetSet targets;
    targets.AddTarget(Enemy(0).unit_id, Enemy(0).rsc_id, BattleTargetSquad::TARGET_TYPE::MAIN);
    targets.skill_index = 0;  // The hero has none.

    ActionQueues& queues = ATB().queues;
    queues.AddRepeatSkill(Hero(0), targets, false);
    queues.AddAdditionRepeatSkill(Hero(0), targets, true, false);
    queues.AddAdditionSkill(Hero(0), 0);
    EXPECT_FALSE(queues.Trigger());
}

TEST_F(BattleATBTest, AnAbandonedPauseDoesNotShortenTheNext) {
    Game::RSC().general->Normal_Skill_time = 1;
    Fight({{}}, {{.speed = 1}});
    Hero(0).SetADDED_ACTION_SPEED(BattleATB::ACTION_SPEED_MAX);
    TheBattle().state = BATTLE_STATE::FIGHTING;
    RunFor(0.4);

    ATB().STOP_NORMAL_SKILL();
    EXPECT_NEAR(GameSecondsUntilAnAction(), 1, 0.1);
}

TEST_F(BattleATBTest, TheEndOfAChainRemovesOnlyItsOwnRepeats) {
    constexpr int32_t kUntilNobodyFalls = 101185;
    Fight({Caster(), {.speed = 1, .skills = {SkillOf(kFrontEnemy, kUntilNobodyFalls, 100)}}},
          {{.hp = kTough, .speed = 1}});
    BattleTargetSet targets;
    targets.AddTarget(Enemy(0).unit_id, Enemy(0).rsc_id, BattleTargetSquad::TARGET_TYPE::MAIN);
    targets.skill_index = 0;
    for (const int hero : {1, 0, 1}) ATB().queues.AddRepeatSkill(Hero(hero), targets, false);

    ATB().queues.RemoveRepeatPattern(kUntilNobodyFalls);
    EXPECT_EQ(ATB().queues.RepeatSkillQueueCount(), 1);
    EXPECT_EQ(Actions(1), Events({"H0 repeats"}));
}

TEST_F(BattleATBTest, OnlyAUnitsOwnQueuedRevivalOrFixedHitPointsCount) {
    constexpr int32_t kSelf = 1050, kAllAllies = 1047, kRevive = 603103, kReviveWithDebuff = 603102, kFixed = 503600;
    Fight({{}, {}}, {{}});
    ActionQueues& queues = ATB().queues;
    for (const auto& [owner, target, pattern, revives, fixes] : {std::tuple(0, kSelf, kRevive, true, false),
                                                                 {0, kSelf, kFixed, false, true},
                                                                 {0, kSelf, kReviveWithDebuff, false, false},
                                                                 {0, kAllAllies, kRevive, false, false},
                                                                 {1, kSelf, kFixed, false, false}}) {
        queues.Clear();
        queues.AddAwakenedActiveSkill(Hero(owner), nullptr, std::make_shared<ActiveSkill>(SkillOf(target, pattern, 1)),
                                      0);
        EXPECT_EQ(queues.HaveResurrectionAndMySelfAwakenedActiveSKillQueue(Hero(0)), revives) << pattern;
        EXPECT_EQ(queues.HaveHPStaticPatternAwakenedActiveSKillQueue(Hero(0)), fixes) << pattern;
    }
}

// --- Active skills

TEST_F(BattleATBTest, ASideWaitsItsGlobalCoolTimeBetweenTwoSkills) {
    for (const float seconds : {5.f, 0.f}) {
        GeneralData::GetGeneralData().SetBATTLE_GLOBAL_DELAY_TIME(seconds * 1000);
        Fight({Caster()}, {{.hp = kTough, .speed = 1}});
        ATB().choice.SelectHeroSkill(&Hero(0), 0, true);
        const double launch = Time::ExactGameTime();
        EXPECT_EQ(Play(1), Events({"H0 casts 0", "E0 -200"}));
        EXPECT_TRUE(Hero(0).GetSkillCooltime(0).IsFlowing());

        const double passed = Time::ExactGameTime() - launch;
        ATB().choice.SelectHeroSkill(&Hero(0), 1, true);
        EXPECT_NEAR(GameSecondsUntilAnAction(), std::max(seconds * Battle::timeScale1X - passed, 0.0), 0.15);
    }
}

TEST_F(BattleATBTest, TheFasterSideCastsFirstAndThenTheSidesTakeTurns) {
    GeneralData::GetGeneralData().SetBATTLE_GLOBAL_DELAY_TIME(0);
    Fight({Caster(2)}, {Caster(1)});
    Battle::AutoBattleStart = AutoStartState::SkillAuto;
    const Rolls alwaysWilling = Rolls::Always(0);

    std::string sides;
    for (const std::string& action : Actions(4)) sides += action.substr(0, 8) + ",";
    EXPECT_EQ(sides, "H0 casts,E0 casts,H0 casts,E0 casts,");
}

TEST_F(BattleATBTest, AUnitThatActsAtOnceOpensTheBattleUnlessThePlayerChoosesAnother) {
    constexpr int32_t kBattleStart = 20, kSelf = 1050, kActAtOnce = 2870000;
    Fighter opener = Caster(1);
    opener.awakened = {{.check_timing = kBattleStart, .apply_target = kSelf, .apply_pattern = kActAtOnce}};
    const Rolls alwaysWilling = Rolls::Always(0);

    for (const auto& [chosen, first] : {std::pair(0, "H0 casts"), std::pair(1, "E0 casts")}) {
        Fight({opener, Caster(1)}, {Caster(2)});
        ATB().choice.SelectHeroSkill(&Hero(chosen), 0, true);
        EXPECT_TRUE(Actions(1).at(0).starts_with(first));
    }
}

TEST_F(BattleATBTest, AnEnemysPrioritySkillGoesBeforeAFasterHerosSkill) {
    Fighter enemy = Caster(1);
    enemy.skills[1].init_coolval = 9999;
    Fight({Caster(2)}, {enemy});
    ATB().choice.SelectHeroSkill(&Hero(0), 0, true);
    EXPECT_EQ(Actions(2), Events({"E0 casts 1", "H0 casts 0"}));
}

TEST_F(BattleATBTest, AChoiceIsDroppedWhenItsLastTargetFalls) {
    constexpr int32_t kOneWithDebuff = 2150;
    Fight({{.atk = 1000}, {.skills = {SkillOf(kOneWithDebuff, kPlainHit, 100)}}}, {{.hp = 1500}, {}});
    GiveBuff(Enemy(0), kSilence);
    ASSERT_TRUE(ATB().choice.SelectHeroSkill(&Hero(1), 0, true));

    for (const bool stays : {true, false}) {
        Attack(Hero(0));
        EXPECT_EQ(ATB().choice.IsHeroSkillSelect(), stays);
    }
}

TEST_F(BattleATBTest, AChoiceIsRefusedReplacedOrTakenBack) {
    Fight({Caster(), Caster(), {}}, {{.speed = 1}});
    GiveBuff(Hero(1), kSilence);
    ActiveSkillChoice& choice = ATB().choice;

    EXPECT_FALSE(choice.SelectHeroSkill(&Hero(1), 0, true));
    EXPECT_FALSE(choice.SelectHeroSkill(&Hero(2), 0, true));
    EXPECT_FALSE(choice.SelectHeroSkill(&Hero(3), 0, true));
    EXPECT_TRUE(choice.SelectHeroSkill(&Hero(0), 0, true));
    EXPECT_TRUE(choice.SelectHeroSkill(&Hero(0), 1, true));
    EXPECT_FALSE(choice.CancelReservedHeroActiveSkill(Hero(1)));
    EXPECT_EQ(choice.heroSel(), SelectedActiveSkillInfo(&Hero(0), 1));

    GiveBuff(Hero(0), kStun);
    EXPECT_FALSE(choice.IsHeroSkillSelect());
}

}  // namespace

}  // namespace gh
