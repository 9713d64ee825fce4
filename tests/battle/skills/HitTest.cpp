#include "SkillTest.h"
#include "battle/loop/BattleATB.h"
#include "data/schema/ArenaRows.h"

namespace gh {
namespace {

using namespace ActivePattern;
using Build::Bane;
using Build::Boon;

class HitTest : public SkillTest {
protected:
    static constexpr int32_t kTough = 100'000;

    static Slots Line() { return {&Enemy(0), &Enemy(3), &Enemy(6)}; }
    static int32_t QueuedRepeats() { return TheBattle().ATB.queues.RepeatSkillQueueCount(); }
};

TEST_F(HitTest, EachKindHasItsBaseDefenceAndFactor) {
    // The target's defence takes 200 off for each hit of the skill.
    Fight({{.hp = 4000, .atk = 1000, .def = 800, .row = {.critical_bonus = 50}}},
          {{.hp = kTough, .atk = 600, .def = 400}});
    GiveBuff(Enemy(0), kStun);
    GiveBuff(Enemy(0), kSpeedDown);
    GiveBuff(Enemy(0), kSpeedUp);
    const struct {
        int32_t pattern, value, count, total;
    } cases[] = {
        {HIT_PERCENT, 150, 1, 1300},
        {HIT_PERCENT, 150, 3, 3 * 900},
        {HIT_PERCENT, 10, 1, 1},
        {HIT_STATIC, 700, 1, 500},
        {HIT_PERCENT_DEF, 150, 1, 1000},
        {HIT_PERCENT_DEF_GAP_IGNORE_TARGET_DEFENCE, 146, 1, 1200},
        {HIT_PERCENT_DEF_CRITICAL_BY_TARGET_DEF, 150, 1, 1500},
        {HIT_PERCENT_HP, 25, 1, 800},
        {HIT_PERCENT_HP_ADD_DAMAGE_BY_TARGET_EXCLUDE_CLASS_DEFENDER, 25, 1, 1000},
        {HIT_PERCENT_IGNORE_TARGET_DEFENCE, 150, 2, 3000},
        {HIT_PERCENT_IGNORE_TARGET_DEFENCE_BY_TARGET_HP, 150, 1, 1500},
        {HIT_PERCENT_MULTI_N_BY_RANDOM_PENETRATE_75P, 150, 1, 1450},
        {HIT_PERCENT_ATTACKDAMAGE_GAP, 150, 1, 1900},
        {HIT_PERCENT_CRITICAL, 150, 1, 1950},
        {HIT_PERCENT_CRITICAL_FIRST_TRARGET, 150, 1, 1950 + 1300},
        {HIT_PERCENT_DOUBLE_DAMAGE_BY_TARGET_HP, 150, 1, 2800},
        {HIT_PERCENT_DOUBLE_DAMAGE_BY_CRITICAL, 150, 1, 1300},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_STATE_STUN, 100, 1, 1300},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_STATE_POISON, 100, 1, 800},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_STATE_GROGGY, 100, 1, 1100},  // 1.3 as a double would give 1099.
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_ODD, 100, 1, 1100},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_EVEN, 100, 1, 800},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_OVER_HP70P, 100, 1, 1100},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_DEBUFF_COUNT, 100, 1, 1200},
        {HIT_PERCENT_ADD_DAMAGE_BY_TARGET_BUFF_COUNT, 100, 1, 1000},
        {HIT_PERCENT_MULTI_N_BY_TARGET_DEBUFF_FULL, 100, 1, 3 * 800},
        {HIT_PERCENT_MULTI_N_BY_ROW_STATIC, 100, 2, 4 * 800},
        {HIT_PERCENT_IGNOREATTRIBUTE, 120, 1, 1300},
    };
    for (const auto& [pattern, value, count, total] : cases) {
        EXPECT_EQ(Changes(EntryOf(pattern, value, count), {&Enemy(0)}), Amounts{-total}) << pattern << " x " << count;
    }
}

TEST_F(HitTest, PenetrationAlsoPiercesTheReductionAndElementsWeighIn) {
    constexpr int32_t kFire = 1, kWater = 2, kWood = 3;
    Fight({{.atk = 1000, .row = {.attribute = kWater}}}, {{.hp = kTough, .def = 400},
                                                          {.hp = kTough, .row = {.attribute = kFire}},
                                                          {.hp = kTough, .row = {.attribute = kWood}}});
    GiveBuff(Enemy(0), Boon(Buffs::DAMAGE_REDUCE_RATE_UP, 3, 20));
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT, 150), {&Enemy(0), &Enemy(1), &Enemy(2)}), Amounts({-1000, -1950, -1050}));
    GiveBuff(Hero(0), Boon(Buffs::PENETRATE_RATE_UP, 3, 100));
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT, 150), {&Enemy(0)}), Amounts{-1500});
}

TEST_F(HitTest, TheNumberOfHitsFollowsTheTargets) {
    Fight({{}}, {{.hp = kTough}, {.hp = kTough, .place = 3, .row = {.attribute = 2}}, {.hp = kTough, .place = 6}});
    const struct {
        int32_t pattern, count;
        Amounts changes;
    } cases[] = {
        {HIT_PERCENT_MULTI_N_BY_ROW_GAP, 3, {-300, -200, -200}},
        {HIT_PERCENT_MULTI_N_BY_ROW_FIRST_TARGET, 1, {-300, -200, -100}},
        {HIT_PERCENT_MULTI_N_REMAIN_ENEMY, 5, {-300, -300, -300}},
        {HIT_PERCENT_MULTI_N_BY_TARGET_COUNT, 1, {-300, -300, -300}},
        {HIT_PERCENT_MULTI_N_BY_SQUAD_UNIT_DIFF_COUNT, 2, {-400, -400, -400}},
        {HIT_PERCENT_MULTI_N_BY_ATTRIBUTE_COUNT, 1, {-200, -200, -200}},
        {HIT_PERCENT_MUST_CRITICAL_TARGET_ADD_ATK_COUNT, 1, {-200, -200, -200}},
        {HIT_PERCENT_MULTI_N_DAMAGE_DIVIDE, 1, {-33, -33, -33}},
        {HIT_PERCENT_SEQUENCE_DOWN, 1, {-100, -75, -50}},
        {HIT_PERCENT_SEQUENCE_UP_50, 1, {-100, -150, -200}},
        {HIT_PERCENT_EXCLUDE_WATER, 1, {-100, 0, -100}},
    };
    for (const auto& [pattern, count, changes] : cases)
        EXPECT_EQ(Changes(EntryOf(pattern, 100, count), Line()), changes) << pattern;

    Enemy(0).SetHP(1);
    Enemy(3).SetHP(1);
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT_MULTI_N_RUSH, 100, 5), Line()), Amounts({-100, -100, -300}));
    EXPECT_EQ(action.variableTargetCountList, Amounts({1, 1, 3}));
}

TEST_F(HitTest, DrawsComeInTheirOrder) {
    // 80 % to hit, 12.34 % to hit critically.
    Fight({{.atk = 1000, .row = {.critical = 12.34f, .critical_bonus = 50}}}, {{.hp = kTough, .row = {.dodge = 20}}});
    constexpr double kNoCounter = 1, kNoBonus = 1;
    const auto dealt = [&](int32_t pattern, std::initializer_list<double> draws) {
        const Build::Draws scripted(draws);
        return -Changes(EntryOf(pattern, 100), {&Enemy(0)})[0];
    };
    EXPECT_EQ(dealt(HIT_PERCENT, {8000, 1234, kNoCounter, kNoBonus}), 1500);
    EXPECT_EQ(dealt(HIT_PERCENT, {8000, 1235, kNoCounter, kNoBonus}), 1000);
    EXPECT_EQ(dealt(HIT_PERCENT, {8001, 1, kNoCounter, kNoBonus}), 300);
    EXPECT_EQ(dealt(HIT_PERCENT_CRITICAL, {8001, 1, kNoCounter, kNoBonus}), 300);
    EXPECT_EQ(dealt(HIT_PERCENT_UNCONDITIONAL, {9999, 9999, kNoCounter, kNoBonus}), 1000);
    EXPECT_EQ(dealt(HIT_PERCENT_ADD_DAMAGE, {1, 9999, 49.9, kNoCounter, kNoBonus}), 1500);
    EXPECT_EQ(dealt(HIT_PERCENT_ADD_DAMAGE, {1, 9999, 50, kNoCounter, kNoBonus}), 1000);

    // An added buff rolls before the counter; a sleeper is hit critically whatever is drawn.
    GiveBuff(Hero(0), Boon(Buffs::ADD_SKILL_BY_ATTACK, 3, 50, {.invoke_rsc_id = kPoison}));
    GiveBuff(Enemy(0), kSleep);
    EXPECT_EQ(dealt(HIT_PERCENT, {9999, 9999, 5001, kNoCounter, kNoBonus}), 1500);
    EXPECT_FALSE(Enemy(0).buffDish.HasRequests());
    EXPECT_EQ(dealt(HIT_PERCENT, {9999, 9999, 5000, kNoCounter, kNoBonus}), 1500);
    EXPECT_TRUE(Enemy(0).buffDish.HasRequests());
}

TEST_F(HitTest, ACertainChanceHoldsAtTheHighestDraw) {
    Fight({{}}, {{}});
    const Build::Draws draws{10'001, 10'001, 10'001, 10'001};
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT, 100), {&Enemy(0)}), Amounts{-100});
}

TEST_F(HitTest, GuardsLeaveWhatTheyPromise) {
    Fight({{}}, {{.hp = 2000}});
    const struct {
        int32_t buff, blow, hits, change;
    } cases[] = {
        {Boon(Buffs::DAMAGE_BLOCK), 900, 1, 0},
        {Boon(Buffs::BLESSING, 3, 2), 900, 3, -900},
        {Boon(Buffs::BLESSING_CURE, 3, 1), 800, 1, 800},
        {Boon(Buffs::HP_N_LESS, 3, 500), 1400, 1, -1400},
        {Boon(Buffs::HP_N_LESS, 3, 500), 1600, 2, -1500},
        {Boon(Buffs::ONCE_HP_STATIC_X, 3, 1), 5000, 1, -1999},
        {Boon(Buffs::CURE_AFTER_BLOCK_TARGET_HP_1_LESS), 1400, 2, -1999},
        {Boon(Buffs::DIE_AFTER_BLESSING), 5000, 1, 0},
    };
    for (const auto& [buff, blow, hits, change] : cases) {
        Enemy(0).buffDish.InitBuffs();
        GiveBuff(Enemy(0), buff);
        EXPECT_EQ(Changes(EntryOf(HIT_STATIC, blow, hits), {&Enemy(0)}), Amounts{change}) << blow << " x " << hits;
    }
}

TEST_F(HitTest, AGuardNeverTurnsABlowIntoLessThanNothing) {
    Fight({{}}, {{.hp = 100}});
    GiveBuff(Enemy(0), Boon(Buffs::CURE_AFTER_BLOCK_TARGET_HP_1_LESS));
    Enemy(0).QueueNumber({.degree = 500}, nullptr);
    EXPECT_EQ(Changes(EntryOf(HP_PERCENT, 50), {&Enemy(0)}), Amounts{-500});
    EXPECT_EQ(action.damageList.at(0).amount, 0);
}

TEST_F(HitTest, DamageIsReflectedAndShared) {
    Fight({{.hp = kTough, .atk = 2000}}, {{.hp = 10'000}, {.hp = kTough}, {.hp = kTough}});
    const struct {
        int32_t buff, blow;
        Amounts changes;    // Of the attacker, the target and its allies.
        int32_t guard = 0;  // The attacker's own.
    } cases[] = {
        {Boon(Buffs::REFLECT_FINAL_DAMAGE_BY_OVER_HP, 3, 30), 2999, {0, -2999, 0, 0}},
        {Boon(Buffs::REFLECT_FINAL_DAMAGE_BY_OVER_HP, 3, 30), 3000, {-3000, 0, 0, 0}},
        {Boon(Buffs::REFLECT_FINAL_DAMAGE, 3, 10), 5, {-1, -5, 0, 0}},
        {Boon(Buffs::REFLECT_BY_ATK, 3, 50), 5, {-1000, -5, 0, 0}},
        {Boon(Buffs::REFLECT_BY_ATK, 3, 50), 5, {0, -5, 0, 0}, Boon(Buffs::DAMAGE_BLOCK)},
        {Boon(Buffs::FINAL_DAMAGE_SHARE), 1000, {0, -1000, -500, -500}},
    };
    for (const auto& [buff, blow, changes, guard] : cases) {
        Enemy(0).buffDish.InitBuffs();
        GiveBuff(Enemy(0), buff, &Enemy(0));
        Hero(0).buffDish.InitBuffs();
        if (guard) GiveBuff(Hero(0), guard);
        Apply(EntryOf(HIT_STATIC, blow), {&Enemy(0)});
        EXPECT_EQ(TakeQueued({&Hero(0), &Enemy(0), &Enemy(1), &Enemy(2)}), changes) << blow;
    }
}

TEST_F(HitTest, AFinalAttackTakesNoMoreThanTheAttack) {
    Fight({{.atk = 100}}, {{.hp = 201}, {.hp = 200}});
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT_FINAL_ATTACK_BY_TARGET_HP, 100), {&Enemy(0), &Enemy(1)}),
              Amounts({-100, -200}));
}

TEST_F(HitTest, HugeHitPointsDoNotOverflow) {
    Fight({{.atk = 1000}}, {{.hp = 1'000'000'000}});
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT_ADD_DAMAGE_BY_TARGET_OVER_HP70P, 100), {&Enemy(0)}), Amounts{-1300});
    GiveBuff(Enemy(0), Bane(Buffs::DEATH_SENTENCE));
    EXPECT_EQ(Changes(EntryOf(HIT_PERCENT_AND_DEATH_SENTENCE, 100), {&Enemy(0)}), Amounts{-INT32_MAX});
}

TEST_F(HitTest, TheArenaCapsSingleHitsIfItHasARowForThat) {
    category = DUNGEON_CATEGORY::PVP;
    Fight({{}}, {{.hp = 10'000}});
    Game::RSC().arenaBuff->dic.Find(0)->arena_buff_value2 = 0;
    EXPECT_EQ(Changes(EntryOf(HIT_STATIC, 1000), {&Enemy(0)}), Amounts{-909});
    Game::RSC().arenaBuff->dic = {};
    EXPECT_EQ(Changes(EntryOf(HIT_STATIC, 1000), {&Enemy(0)}), Amounts{-1000});
}

TEST_F(HitTest, KillsDecideTheRepeats) {
    Fight({{}}, {{.hp = 100}, {.hp = 100, .place = 3}, {.hp = kTough, .place = 6}});
    const struct {
        int32_t pattern, value, repeats;
    } cases[] = {
        {HIT_PERCENT_REPEAT_BY_TARGET_DIE, 100, 1},       {HIT_PERCENT_REPEAT_BY_TARGET_DIE, 99, 0},
        {HIT_PERCENT_REPEAT_BY_TARGET_DIE_COUNT, 100, 2}, {HIT_PERCENT_REPEAT_BY_TARGET_DIE_UNLIMIT, 100, 2},
        {HIT_PERCENT_REPEAT_BY_TARGET_ALIVE, 100, 0},     {HIT_PERCENT_REPEAT_BY_TARGET_ALIVE, 99, 1},
        {HIT_PERCENT_DEF_REPEAT_BY_HAVE_BUFF, 100, 0},
    };
    for (const auto& [pattern, value, repeats] : cases) {
        TheBattle().ATB.queues.Clear();
        Changes(EntryOf(pattern, value), Line());
        EXPECT_EQ(QueuedRepeats(), repeats) << pattern << " at " << value;
    }
}

TEST_F(HitTest, ARepeatRollsOnceAndDoesNotRepeatAgain) {
    Fight({{.skills = {SkillOf(kFrontEnemy, HIT_PERCENT_REPEAT_85, 100)}}}, {{.hp = kTough}});
    for (const auto [roll, repeats] : {std::pair{84, 1}, std::pair{85, 0}}) {
        const Rolls rolls = Rolls::Always(roll);
        EXPECT_EQ(Count(Cast(Hero(0)), "H0 repeats"), repeats);
    }
}

TEST_F(HitTest, ASkillThatRepeatsOnASurvivorStillSeeksNewTargetsAfterAKill) {
    Fight({{.skills = {SkillOf(kFrontEnemy, HIT_PERCENT_REPEAT_BY_TARGET_DIE_OR_ALIVE, 100)}}},
          {{.hp = 300}, {.place = 3}});
    EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "E0 -100", "H0 repeats", "E0 -100"}));
    EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "E0 -100", "E0 falls", "H0 repeats", "E3 -100"}));
}

TEST_F(HitTest, AnAttackThatAnotherHasEarnedEarnsNoMore) {
    Fight({{.skills = {SkillOf(kFrontEnemy, HIT_PERCENT, 100)}}}, {{.hp = kTough}});
    GiveBuff(Hero(0), Boon(Buffs::BONUS_ATK_RATE_UP_ONE, 3, 100));
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100", "H0 repeats", "E0 -100"}));

    Hero(0).buffDish.InitBuffs();
    Build::Grant(*Hero(0).Unit(),
                 {.check_timing = 6, .apply_target = 1050, .apply_pattern = Buffs::REPEAT_SKILL_BY_AWAKEND});
    EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "E0 -100", "H0 repeats", "E0 -100"}));
}

TEST_F(HitTest, TheLastBlowOfTheDeadMeetsTheDamageReduction) {
    Fight({{.hp = 5000}, {.hp = 5000}}, {{.atk = 1000}, {}});
    GiveBuff(Hero(1), Boon(Buffs::DAMAGE_REDUCE_RATE_UP, 3, 25));
    GiveBuff(Enemy(0), Boon(Buffs::ATTACK_AFTER_DEATH, 25, 40));
    Enemy(0).AttackAfterDeath();
    RunFor(3);
    EXPECT_EQ(Amounts({Hero(0).HP(), Hero(1).HP()}), Amounts({5000 - 3 * 400, 5000 - 3 * 300}));
}

TEST_F(HitTest, AwakenedSkillsHearOfAHitAndOfACureInOrder) {
    Fight({{}}, {{.hp = kTough}});
    for (int32_t timing = 1; timing <= 57; ++timing) {
        for (BattleSquadSlot* slot : {&Hero(0), &Enemy(0)})
            Build::Grant(*slot->Unit(), {.check_timing = timing, .apply_target = 1050, .apply_pattern = HIT_PERCENT});
    }
    const struct {
        int32_t pattern;
        Amounts timings;
    } cases[] = {
        {HIT_PERCENT_NORMAL, {1, 2, 7, 8, 44, 23, 3, 44, 51}},
        {HIT_PERCENT_CRITICAL, {1, 4, 33, 2, 5, 7, 8, 44, 14, 23, 3, 44, 6}},
        {CURE_PERCENT, {4, 9, 10, 18, 26, 11, 6}},
        {UNSPELL_ALL_BUFF, {4, 19, 54, 6}},
    };
    for (const auto& [pattern, timings] : cases) {
        Changes(EntryOf(pattern, 100), {&Enemy(0)});
        Amounts heard;
        for (const auto& answer : std::exchange(TheBattle().ATB.queues.awakenedActiveSkillQueue, {}))
            heard.push_back(answer.skill->MainSPI().checkTiming);
        EXPECT_EQ(heard, timings) << pattern;
    }
}

TEST_F(HitTest, ACounterIsNotCountered) {
    Fight({{}}, {{}});
    for (BattleSquadSlot* slot : {&Hero(0), &Enemy(0)}) GiveBuff(*slot, Boon(Buffs::COUNTER_RATE_UP, 3, 100));
    const Events events = Attack(Hero(0));
    EXPECT_EQ(Count(events, "E0 counters"), 1);
    EXPECT_EQ(Count(events, "H0 counters"), 0);
}

}  // namespace
}  // namespace gh
