#include <map>
#include <set>

#include "SkillTest.h"
#include "battle/loop/BattleATB.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/targeting/SkillExamination.h"
#include "engine/controls/SpriteText.h"
#include "support/StageTest.h"

namespace gh {
namespace {

using namespace ActivePattern;
using Build::Bane;
using Build::Boon;

using SkillEffectsTest = SkillTest;

// --- Hit points

TEST_F(SkillEffectsTest, EachCureHasItsAmount) {
    Fight({{.hp = 4000, .atk = 1000}, {.hp = 10'000}, {}, {}}, {{}});
    Fell(Hero(2));
    Fell(Hero(3));
    const struct {
        int32_t pattern, value, count, heal;
    } cases[] = {
        {CURE_PERCENT, 120, 1, 1200},
        {CURE_PERCENT, 120, 2, 2400},
        {CURE_PERCENT, 0, 1, 1},
        {CURE_STATIC, 500, 1, 500},
        {CURE_PERCENT_MULTI, 100, 1, 1250},
        {CURE_PERCENT_TARGET_ONE, 100, 1, 1000},
        {CURE_PERCENT_HP, 30, 1, 3000},
        {CURE_PERCENT_HP_EXCLUDE_CRI, 0, 1, 0},
        {CURE_PERCENT_HP_BY_ATTACKSLOT, 25, 1, 1000},
        {CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT, 10, 1, 3000},
        {CURE_PERCENT_BY_SEEDS_OF_LIFE_TARGET, 100, 1, 0},
    };
    for (const auto& [pattern, value, count, heal] : cases) {
        EXPECT_EQ(Changes(EntryOf(pattern, value, count), {&Hero(1)}), Amounts{heal}) << pattern;
    }
}

TEST_F(SkillEffectsTest, ACureGrowsWithBothRatesAndACritical) {
    Fight({{.atk = 1000, .row = {.critical = 50, .critical_bonus = 50}}, {.row = {.heal_increase_rate = 20}}}, {{}});
    Build::Grant(*Hero(0).Unit(), {.apply_value = 10, .apply_pattern = Buffs::CURE_INCREASE_RATE_UP});
    for (const auto [draw, heal] : {std::pair{5001.0, 1584}, std::pair{5000.0, 2376}}) {
        const Build::Draws draws{draw};
        EXPECT_EQ(Changes(EntryOf(CURE_PERCENT, 120), {&Hero(1)}), Amounts{heal});
    }
}

TEST_F(SkillEffectsTest, ADrainHealsOnceForEachHitOrTarget) {
    ActiveSkill drain = SkillOf(kAllEnemies, HIT_PERCENT, 200);
    drain.activeSkillPatternInfo.emplace_back(1050, CURE_PERCENT_HP_BY_FINAL_DAMAGE, 20, 100);
    Fight({{.skills = {drain}}}, {{}, {}, {}});
    Hero(0).SetHP(500);
    Cast(Hero(0));
    EXPECT_EQ(Hero(0).HP(), 500 + 3 * 40);

    ActiveSkill awakened = EntryOf(CURE_PERCENT_HP_BY_FINAL_DAMAGE, 20);
    awakened.bMadeByAwaken = true;
    awakened.MainSPI().damage = 1000;
    Apply(awakened, {&Enemy(0), &Enemy(1), &Enemy(2)});
    EXPECT_EQ(TakeQueued({&Hero(0)}), Amounts{3 * 200});
}

TEST_F(SkillEffectsTest, HitPointsAreTakenOrSetWithoutABlow) {
    Fight({{}}, {{.hp = 2000, .def = 5000}});
    Hero(0).SetHP(400);
    Enemy(0).SetHP(1000);
    const struct {
        int32_t pattern, value, change;
    } cases[] = {
        {HP_PERCENT, 10, -100},
        {HP_PERCENT, 0, -1},
        {HP_PERCENT_TARGET_FULLHP, 10, -200},
        {HP_STATIC_X, 1, -999},
        {HP_STATIC_X, 1500, 500},
        {HP_PERCENT_TARGET_REMAINHP, 0, -310},
        {HP_PERCENT_TARGET_DEBUFF_OR_ALIVE_ALLY_HP_1, 10, -999},
    };
    for (const auto& [pattern, value, change] : cases) {
        const Build::Draws none;
        EXPECT_EQ(Changes(EntryOf(pattern, value), {&Enemy(0)}), Amounts{change}) << pattern;
    }
}

TEST_F(SkillEffectsTest, ACasterPaysForEachTargetAndASquadEvensOutItsWounds) {
    Fight({{}, {.hp = 2000}, {}}, {{}, {}, {}, {}, {}, {}});
    const ActiveSkill price = EntryOf(HP_PERCENT_TARGET_COUNT, 0);
    for (const auto [targets, left] : {std::pair{3, 700}, {6, 399}}) {
        Hero(0).SetHP(1000);
        action.targetSet_MainTarget.Clear();
        for (int place = 0; place < targets; ++place)
            action.targetSet_MainTarget.AddTarget(Enemy(place).unit_id, 0, BattleTargetSquad::TARGET_TYPE::SUB);
        ActiveSkillSys::AffectPattern(price, Hero(0), action, price.MainSPI(), false);
        EXPECT_EQ(Hero(0).HP(), left);
    }

    Fell(Hero(2));
    Hero(0).SetHP(250);
    Apply(EntryOf(UNSPELL_N_BUFF_AND_DEBUFF_AND_AVERAGE_REMAIN_HP_RATE, 1), {&Hero(0), &Hero(1), &Hero(2)});
    EXPECT_EQ(Amounts({Hero(0).HP(), Hero(1).HP(), Hero(2).HP()}), Amounts({625, 1250, 0}));
}

TEST_F(SkillEffectsTest, AnAwakenedSkillTurnsOneCureIntoDamage) {
    Fight({{.atk = 1000}}, {{.hp = 5000}});
    const ActiveSkill cure = EntryOf(CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL, 120);
    EXPECT_EQ(Changes(cure, {&Enemy(0)}), Amounts{1200});
    Build::Grant(*Hero(0).Unit(), {.apply_value = 50, .apply_pattern = Buffs::RATE_DAMAGE_INSTEAD_CURE});
    EXPECT_EQ(Changes(cure, {&Enemy(0)}), Amounts{-600});
    EXPECT_EQ(Changes(EntryOf(CURE_PERCENT, 120), {&Enemy(0)}), Amounts{1200});
}

TEST_F(SkillEffectsTest, AChanceToHurtIsRolledForEachHeal) {
    Fight({{.atk = 1000}}, {{.hp = 5000}});
    Build::Grant(*Hero(0).Unit(), {.check_value = 30,
                                   .apply_value = 50,
                                   .apply_pattern = Buffs::RATE_DAMAGE_INSTEAD_CURE,
                                   .checkval_upgrade = 1});
    const Build::Draws draws{5001, 29, 5001, 30};
    EXPECT_EQ(Changes(EntryOf(CURE_PERCENT_ACTIVESKILL_COOLTIME_UP_BY_CRITICAL, 120, 2), {&Enemy(0)}),
              Amounts{1200 - 600});
}

// --- Buffs

TEST_F(SkillEffectsTest, EachWayOfLayingABuffChoosesWhomItReaches) {
    Fight({{.atk = 200, .def = 50}}, {{.atk = 100}, {.atk = 300, .def = 80}});
    Enemy(0).SetHP(500);
    const int32_t outer = Bane(Buffs::DEF_DOWN, 3, 100, {.invoke_rsc_id = kAttackDown});
    const struct {
        int32_t pattern, value;
        Amounts onWeak, onStrong;
        int32_t weakCarries = 0;
    } cases[] = {
        {HIT_PERCENT_ATK_CRITICAL_AND_DEBUFF_APPLY_BY_TARGET_ATK, 0, {outer}, {}},
        {DBUFF_APPLY_MUST_CONDITION_BY_TARGET_DEF, 0, {kImmunity, outer}, {outer}, kImmunity},
        {FULL_HP_BUFF_APPLY_AND_NOT_FULL_HP_HEAL, 0, {}, {outer}},
        {DBUFF_APPLY_AND_INNER_DEBUFF_APPLY, 0, {outer, kAttackDown}, {outer, kAttackDown}},
        {DBUFF_APPLY_AND_EXIST_DEBUFF_INNER_DEBUFF, 0, {outer}, {outer}},
        {DBUFF_APPLY_AND_EXIST_PARTICULAR_DEBUFF, 0, {}, {}},
        {DBUFF_APPLY_AND_EXIST_PARTICULAR_DEBUFF, 0, {kFascinated, outer}, {outer}, kFascinated},
        {DBUFF_APPLY_ATTACKER_HP_UNDER_N, 100, {}, {}},
        {BUFF_APPLY_HP_RATE_OVER_N, 100, {outer}, {outer}},
    };
    for (const auto& [pattern, value, onWeak, onStrong, weakCarries] : cases) {
        const Slots enemies{&Enemy(0), &Enemy(1)};
        for (BattleSquadSlot* enemy : enemies) enemy->buffDish.InitBuffs();
        if (weakCarries != 0) GiveBuff(Enemy(0), weakCarries);
        Changes(EntryOf(pattern, value, 1, outer), enemies);
        for (BattleSquadSlot* enemy : enemies) enemy->buffDish.StartUpdateBuffs();
        RunFor(2);
        EXPECT_EQ(std::pair(BuffsOf(Enemy(0)), BuffsOf(Enemy(1))), std::pair(onWeak, onStrong)) << pattern;
    }
}

TEST_F(SkillEffectsTest, ABuffLastsLongerByEarlierTargetsOrOnTheDebuffed) {
    ActiveSkill rally = SkillOf(kAllEnemies, HIT_PERCENT, 10);
    rally.activeSkillPatternInfo.emplace_back(1050, BUFF_APPLY_VARIABLE_DURATION, 0, 100);
    rally.buff2_rsc_id = kAttackUp;
    rally.buff2_prob = 100;
    Fight({{.skills = {rally, EntryOf(DBUFF_APPLY_AND_INCREASE_DEBUFF_COUNT, 3, 1, kAttackDown)}}},
          {{}, {}, {}, {}, {}});
    GiveBuff(Enemy(0), kDefenceDown);
    for (const int skill : {0, 1}) Cast(Hero(0), skill);
    EXPECT_EQ(Hero(0).buffDish.GetDurationByBuff_RSC_ID(kAttackUp), 5);
    EXPECT_EQ(Enemy(0).buffDish.GetDurationByBuff_RSC_ID(kAttackDown), 2 + 3);
    EXPECT_EQ(Enemy(1).buffDish.GetDurationByBuff_RSC_ID(kAttackDown), 2);
}

TEST_F(SkillEffectsTest, DebuffsAreSpreadOrHandedOverAndBuffsMirrored) {
    const int32_t sentence = Bane(Buffs::DEATH_SENTENCE);
    Fight({{.skills = {Aimed(kAllAllies, EntryOf(DEBUFF_COPY_TO_SQUAD, 0)),
                       Aimed(kFrontEnemy, EntryOf(DEBUFF_COPY_CONT_DMG, 0)), EntryOf(BUFF_COPY_SQUAD_TO_SQUAD, 0)}},
           {}},
          {{}, {}, {}});
    Give(Hero(0), {kAttackDown, sentence});
    Give(Hero(1), {kDefenceDown});
    Give(Enemy(1), {kSpeedUp});
    Give(Enemy(2), {kAttackUp});
    Cast(Hero(0), 0);
    Give(Hero(0), {kPoison});
    for (const int skill : {1, 2}) Cast(Hero(0), skill);
    EXPECT_EQ(BuffsOf(Enemy(0)), Amounts({kAttackDown, kPoison}));
    EXPECT_EQ(BuffsOf(Enemy(2)), Amounts({kAttackUp, kAttackDown}));
    EXPECT_EQ(BuffsOf(Hero(0)), Amounts({kAttackDown, sentence}));
    EXPECT_EQ(BuffsOf(Hero(1)), Amounts({kDefenceDown, kSpeedUp}));
}

TEST_F(SkillEffectsTest, ADebuffNeedsItsChanceAndThenMeetsTheResistance) {
    Fight({{}}, {{}, {}});
    Build::Grant(*Enemy(1).Unit(), {.apply_value = 40, .apply_pattern = Buffs::DEBUFF_RESISTANCE_UP});
    const auto takesHold = [&](int32_t pattern, int32_t buff, int place, std::initializer_list<double> draws) {
        ActiveSkill skill = EntryOf(pattern, 0, 1, buff);
        skill.buff1_prob_cypher = 70;
        const Build::Draws scripted(draws);
        Apply(skill, {&Enemy(place)});
        return action.targetSet.FirstTarget()->isApplyed;
    };
    EXPECT_TRUE(takesHold(DBUFF_APPLY, kStun, 0, {7000}));
    EXPECT_FALSE(takesHold(DBUFF_APPLY, kStun, 0, {7001}));
    EXPECT_TRUE(takesHold(DBUFF_APPLY, kStun, 1, {7000, 6000}));
    EXPECT_FALSE(takesHold(DBUFF_APPLY, kStun, 1, {7000, 6001}));
    EXPECT_TRUE(takesHold(BUFF_APPLY, kAttackUp, 1, {7000}));
    EXPECT_TRUE(takesHold(DBUFF_APPLY_PROB_MUST, kStun, 1, {7000}));
    EXPECT_FALSE(takesHold(DBUFF_APPLY_PROB_MUST, kStun, 1, {7001}));
    EXPECT_TRUE(takesHold(DBUFF_APPLY_MUST, kStun, 1, {}));
}

TEST_F(SkillEffectsTest, OnlyAForcedBuffPassesImmunityAndReachesItsExceptedCaster) {
    const int32_t excepted = Boon(Buffs::ATK_UP, 3, 10, {.exception = 1});
    Fight({{.skills = {Aimed(kAllAllies, EntryOf(BUFF_APPLY, 0, 1, excepted)), EntryOf(DBUFF_APPLY, 0, 1, kStun),
                       EntryOf(DBUFF_APPLY_MUST, 0, 1, kAttackDown)}},
           {}},
          {{}});
    GiveBuff(Enemy(0), kImmunity);
    for (const int skill : {0, 1, 2}) Cast(Hero(0), skill);
    EXPECT_EQ(BuffsOf(Hero(0)), Amounts{});
    EXPECT_EQ(BuffsOf(Hero(1)), Amounts{excepted});
    EXPECT_EQ(BuffsOf(Enemy(0)), Amounts({kImmunity, kAttackDown}));
}

TEST_F(SkillEffectsTest, PoisonTicksUntilACleanseRemovesIt) {
    Fight({{.skills = {Aimed(kAllAllies, EntryOf(UNSPELL_ALL_DEBUFF, 0))}}},
          {{.skills = {EntryOf(DBUFF_APPLY, 0, 1, kPoison)}}});
    EXPECT_EQ(Cast(Enemy(0)), Events({"E0 casts 0", "H0 gains 204", "H0 -49"}));
    Turn(Hero(0));
    const int32_t poisoned = Hero(0).HP();
    EXPECT_LT(poisoned, 1000 - 49);
    EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "H0 loses 204"}));
    Turn(Hero(0));
    EXPECT_EQ(Hero(0).HP(), poisoned);
}

TEST_F(SkillEffectsTest, EachRemovalMakesItsChoice) {
    Fight({{.atk = 1000}}, {{.hp = 100'000, .atk = 2000}});
    const struct {
        int32_t pattern, value;
        Amounts left;
        int32_t change = 0;
    } cases[] = {
        {UNSPELL_N_BUFF, 1, {kPoison, kSpeedUp, kBurn}},
        {UNSPELL_N_BUFF_WARTER_ATTRIBUTE, 1, {kDefenceUp, kPoison, kSpeedUp, kBurn}},
        {UNSPELL_ALL_BUFF, 0, {kPoison, kBurn}},
        {UNSPELL_N_DEBUFF, 1, {kDefenceUp, kSpeedUp, kBurn}},
        {UNSPELL_N_BUFF_AND_DEBUFF, 1, {kSpeedUp, kBurn}},
        {UNSPELL_ALL_DEBUFF_AND_CURE, 10, {kDefenceUp, kSpeedUp}, 200},
        {UNSPELL_CONT_DMG_AND_HIT_PERCENT, 50, {kDefenceUp, kSpeedUp}, -2000},
    };
    for (const auto& [pattern, value, left, change] : cases) {
        Enemy(0).buffDish.InitBuffs();
        Give(Enemy(0), {kDefenceUp, kPoison, kSpeedUp, kBurn});
        EXPECT_EQ(Changes(EntryOf(pattern, value), {&Enemy(0)}), Amounts{change}) << pattern;
        EXPECT_EQ(BuffsOf(Enemy(0)), left) << pattern;
        Settle();
    }
}

TEST_F(SkillEffectsTest, ADispelEndsABlessingInDeathButALiftingDoesNot) {
    Fight({{.skills = {Aimed(kFrontEnemy, EntryOf(UNSPELL_N_BUFF, 1)),
                       EntryOf(UNSPELL_DIE_AFTER_BLESSING_AND_CURE, 30)}}},
          {{}, {.place = 3}});
    for (const int place : {0, 3}) GiveBuff(Enemy(place), Boon(Buffs::DIE_AFTER_BLESSING));
    Enemy(3).SetHP(1);
    Cast(Hero(0), 0);
    Cast(Hero(0), 1);
    EXPECT_TRUE(Enemy(0).IsDiedUnit());
    EXPECT_EQ(Enemy(3).HP(), 301);
    EXPECT_EQ(BuffsOf(Enemy(3)), Amounts{});
}

TEST_F(SkillEffectsTest, BuffsAreStolenOrTurnedIntoDebuffs) {
    Fight(
        {{.skills = {EntryOf(BUFF_COPY_AND_TARGET_DISPELL_BUFF, 0), EntryOf(RANDOM_BUFF_CHANGE_DEBUFF, 0, 1, kStun)}}},
        {{}, {}, {}});
    Give(Enemy(0), {kAttackUp, kDefenceDown, kDefenceUp, kSpeedUp});
    Cast(Hero(0), 0);
    EXPECT_EQ(BuffsOf(Hero(0)), Amounts({kAttackUp, kDefenceUp, kSpeedUp}));
    EXPECT_EQ(BuffsOf(Enemy(0)), Amounts{kDefenceDown});

    Give(Enemy(2), {kAttackUp});
    Cast(Hero(0), 1);
    EXPECT_EQ(BuffsOf(Enemy(0)), Amounts{kDefenceDown});
    EXPECT_EQ(BuffsOf(Enemy(1)), Amounts{});
    EXPECT_EQ(BuffsOf(Enemy(2)), Amounts{kStun});
}

TEST_F(SkillEffectsTest, DurationsChangeByKind) {
    Fight({{.skills = {EntryOf(BUFF_DURATION_DOWN_BY_BUFF_COUNT, 0), EntryOf(DEBUFF_DURATION_UP, 2),
                       EntryOf(DEBUFF_GROGGY_DURATION_DOWN, 5)}}},
          {{}});
    Give(Enemy(0), {kAttackUp, kDefenceUp, kAttackDown, kStun});
    for (const int skill : {0, 1, 2}) Cast(Hero(0), skill);
    EXPECT_EQ(BuffsOf(Enemy(0)), Amounts({kAttackUp, kDefenceUp, kAttackDown}));
    EXPECT_EQ(Enemy(0).buffDish.GetDurationByBuff_RSC_ID(kAttackUp), 3 - 2);
    EXPECT_EQ(Enemy(0).buffDish.GetDurationByBuff_RSC_ID(kAttackDown), 2 + 2);
}

TEST_F(SkillEffectsTest, TheDefenceTakesFromOneToEightyPercentOffATick) {
    Fight({{.def = 500}, {.def = 20'000}}, {{}});
    for (const auto [place, left] : {std::pair{0, 990}, {1, 199}}) {
        int32_t tick = 1000;
        ActiveSkillSys::CalDotReductionRate(Hero(place), tick);
        EXPECT_EQ(tick, left);
    }
}

TEST_F(SkillEffectsTest, ASkillRaisesItsCastersCountersAndTheNormalAttackOnlyOne) {
    ActiveSkill twoEntries = SkillOf(kFrontEnemy, HIT_PERCENT, 100);
    twoEntries.activeSkillPatternInfo.emplace_back(ActiveSkillPatternInfo::LEGACYTARGET_INDEX,
                                                   HIT_PERCENT_BASE_PATTERN1_DAMAGE, 50, 100);
    Fight({{.skills = {twoEntries}}}, {{}});
    const AwakenedSkillBattleInfo& counters = Hero(0).awakenedSkillDish.GetBattleInfo();
    Attack(Hero(0));
    EXPECT_EQ(std::pair(counters.ATTACK_COUNT, counters.ACTIVE_SKILL_COUNT), std::pair(1, 0));
    EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "E0 -100", "E0 -50"}));
    EXPECT_EQ(std::pair(counters.ATTACK_COUNT, counters.ACTIVE_SKILL_COUNT), std::pair(3, 1));
}

// --- Cool times

TEST_F(SkillEffectsTest, ACoolTimeRunsAndShowsItsTurns) {
    const auto hero = Build::Hero();
    Build::Grant(*hero, {.apply_value = 1, .apply_pattern = Buffs::ACTIVESKILL_COOLTIME_RATE_DOWN});
    const Ref<SpriteText> text = GameObject::Create("Turns").AddComponent<SpriteText>();
    SkillCoolTime coolTime;
    coolTime.Set(&Build::ActiveRow({.cooltime = 5, .init_coolval = 2}), hero.get());
    coolTime.SetSkillIcon(text.get());
    EXPECT_EQ(coolTime.GetSkillCoolTime(), 4);
    EXPECT_EQ(text->Text(), "3");
    coolTime.Pass();
    EXPECT_EQ(coolTime.ReduceCoolTime(3), 2);
    EXPECT_EQ(coolTime.ReduceCoolTime(3), 0);
    EXPECT_EQ(text->Text(), "");
    coolTime.ExtendCoolTime(2.7f);
    EXPECT_EQ(text->Text(), "2");
    coolTime.Pass();
    coolTime.RefreshSkillCoolTimes(&Build::ActiveRow({.cooltime = 2}), hero.get());
    EXPECT_EQ(text->Text(), "") << "more turns have passed than it needs now";
    coolTime.ExtendCoolTime(10);
    EXPECT_TRUE(coolTime.IsCooltimeMax());

    coolTime.Set(&Build::ActiveRow({.cooltime = 2, .init_coolval = 9999}), hero.get());
    EXPECT_EQ(coolTime.GetSkillCoolTime(), 2);
    EXPECT_TRUE(coolTime.IsPrioritySkill() && !coolTime.IsFlowing());
}

TEST_F(SkillEffectsTest, ASkillHastensOthersAndGainsWhatItHasGiven) {
    const ActiveSkill slow = SkillOf(kFrontEnemy, HIT_PERCENT, 100, 8);
    Fight({{.skills = {SkillOf(kAllAllies, ACTIVESKILL_COOLTIME_DOWN_AGAIN, 2, 8), slow}}, {.skills = {slow}}},
          {{.skills = {SkillOf(kAllEnemies, ACTIVESKILL_COOLTIME_UP, 1)}}});
    for (SkillCoolTime& coolTime : Hero(0).CoolTimes()) coolTime.Go();
    Hero(1).InitSkillCooltime();
    Cast(Enemy(0));
    EXPECT_EQ(Wait(Hero(1), 0), 1);
    Cast(Hero(0));
    EXPECT_EQ(Amounts({Wait(Hero(0), 0), Wait(Hero(0), 1), Wait(Hero(1), 0)}), Amounts({8 - 3, 8 - 2, 0}));
}

TEST_F(SkillEffectsTest, EachChangeOfCoolTimesHasItsTurns) {
    const ActiveSkill slow = SkillOf(kFrontEnemy, HIT_PERCENT, 100, 9);
    Fight({{}}, {{.skills = {slow, slow}}, {}});
    Give(Enemy(0), {kAttackUp, kDefenceUp, kSpeedUp});
    const struct {
        int32_t pattern;
        Amounts waits;  // From 5 turns and none, with a value of 4.
    } cases[] = {
        {ACTIVESKILL_COOLTIME_UP, {9, 4}},
        {ACTIVESKILL_COOLTIME_UP_BY_BUFF_COUNT, {8, 3}},
        {ACTIVESKILL_COOLTIME_UP_NOT_APPLY_DEBUFF, {5, 0}},
        {HIT_PERCENT_MULTI_N_BY_RANDOM_EQUAL_POSITION_SKILL_COOLTIME_UP, {6, 1}},
        {ACTIVESKILL_COOLTIME_DOWN, {1, 0}},
        {ACTIVESKILL_COOLTIME_DOWN_BY_REMAIN_ENEMY, {3, 0}},
        {ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT, {2, 0}},
        {ACTIVESKILL_COOLTIME_DOWN_BY_BUFF_COUNT_2, {3, 0}},
        {ACTIVESKILL_COOLTIME_RATE_DOWN_BY_RANDOM_SKILL, {1, 0}},
        {ACTIVESKILL_COOLTIME_INIT, {0, 0}},
    };
    for (const auto& [pattern, waits] : cases) {
        Enemy(0).InitSkillCooltime();
        Enemy(0).GetSkillCooltime(0).ExtendCoolTime(5);
        Changes(EntryOf(pattern, 4), {&Enemy(0)});
        EXPECT_EQ(Amounts({Wait(Enemy(0), 0), Wait(Enemy(0), 1)}), waits) << pattern;
    }

    Enemy(0).GetSkillCooltime(0).ExtendCoolTime(5);
    Build::Grant(*Enemy(0).Unit(), {.check_value = 100,
                                    .check_pattern = 1,
                                    .apply_value = 2,
                                    .apply_pattern = Buffs::SKILL_COOLTIME_UP_IMMUNE_AND_COOLTIME_DOWN});
    Apply(EntryOf(ACTIVESKILL_COOLTIME_UP, 4), {&Enemy(0)});
    EXPECT_EQ(Wait(Enemy(0), 0), 3);
}

TEST_F(SkillEffectsTest, ASkillSetsOffOneOtherThatIsReadyWithoutCoolingIt) {
    Fight({{.skills = {SkillOf(1050, COOLTIME_CHECK_IMMEDIATELY_ACTIVESKILL_MAKE, 0),
                       SkillOf(kFrontEnemy, HIT_PERCENT, 200), SkillOf(kFrontEnemy, HIT_PERCENT, 300)}}},
          {{}});
    Cast(Hero(0));
    EXPECT_EQ(std::pair(Enemy(0).HP(), Wait(Hero(0), 1)), std::pair(800, 0));
    Hero(0).GetSkillCooltime(1).Go();
    Hero(0).buttons.DiscoverSkillButtons();
    Cast(Hero(0));
    EXPECT_EQ(Enemy(0).HP(), 500);
}

// --- Revivals and summons

TEST_F(SkillEffectsTest, OneMoreReturnsForEachMarkedEnemy) {
    Fight({{.skills = {EntryOf(RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF, 50, 1, kAttackDown)}}, {}, {}, {}}, {{}, {}});
    for (const int place : {1, 2, 3}) Fell(Hero(place));
    GiveBuff(Enemy(1), kAttackDown);
    Cast(Hero(0));
    EXPECT_EQ(TheBattle().heroSquad.SquadAliveCount(), 1 + 2);
}

TEST_F(SkillEffectsTest, TheFallenReturnWithTheirShareOrNumber) {
    Fight({{.skills = {SkillOf(kFallenAlly, RESURRECT, 30), SkillOf(kFallenAlly, RESURRECT, 150),
                       SkillOf(kFallenAlly, RESURRECT_STATIC, 0),
                       Aimed(kFallenAlly, EntryOf(RESURRECT_MUST_APPLY_BUFF, 0, 1, kAttackUp))}},
           {.hp = 10'000}},
          {{}});
    for (const auto [skill, hitPoints] : {std::pair{0, 3000}, {1, 10'000}, {2, 1}, {3, 1}}) {
        Fell(Hero(1));
        Cast(Hero(0), skill);
        EXPECT_EQ(Hero(1).HP(), hitPoints) << skill;
    }
    EXPECT_EQ(BuffsOf(Hero(1)), Amounts{kAttackUp});
}

TEST_F(SkillEffectsTest, ADelayedRevivalEndsWithItsBattle) {
    Fight({{}, {}}, {{}});
    Fell(Hero(1));
    Apply(EntryOf(RESURRECT, 30), {&Hero(1)});
    Battle::Destory();
    RunFor(1);
}

TEST_F(SkillEffectsTest, ASummonEntersAndFallsWithItsSummoner) {
    Fight({{.row = {.active_skill_id_list = {kSummonSkill}}}, {}}, {{}});
    Cast(Hero(0));
    ASSERT_EQ(Hero(0).summonedIDs.size(), 1u);
    const BattleSquadSlot* place = TheBattle().heroSquad.GetSlot(Hero(0).summonedIDs[0].nID);
    ASSERT_TRUE(place && place->IsLivingUnit() && place->isSummoned && place->UA());
    EXPECT_EQ(place->rsc_id, kSprig);
    EXPECT_EQ(place->OwnerSlot(), &Hero(0));

    EXPECT_EQ(SkillExamination::Examine(Hero(0), Hero(0).SkillAt(0)),
              SkillExamination::REFUSE_TYPE::NO_EXIST_SUMMON_POSITION);
    Cast(Hero(0));  // There is no second one to bring in.
    EXPECT_EQ(TheBattle().heroSquad.SquadAliveCount(), 3);
    Fell(Hero(0));
    EXPECT_EQ(TheBattle().heroSquad.SquadAliveCount(), 1);
}

TEST_F(SkillEffectsTest, AnEnemySummonsBesideItselfOrInItsOwnPlace) {
    ActiveSkill heir = SkillOf(1050, SUMMON_TARGET_POSITION, 0);
    Arrange({{}}, {{{.row = {.active_skill_id_list = {kSummonSkill}}}, {}}});
    BattleEnemy& wave = Game::BEnemy()[0];
    for (const int64_t id : {-30, -31}) {
        const auto sprig = BattleEnemy::CreateUnit();
        sprig->id = id;
        sprig->SetRSC_ID(kSprig);
        wave.AddUnit(sprig);
        BattleEnemyUnitInfo& record = BattleEnemy::CreateBattleEnemyUnitInfo();
        record.Init(wave);
        record.unitid = id;
        wave.battleEnemyUnitSummonedInfoList.push_back(&record);
    }
    Load();
    Start();
    SkipToStandby();
    TheBattle().SetState(BATTLE_STATE::TUTORIAL_SKILLCAST);

    Cast(Enemy(0));
    const BattleSquadSlot* first = TheBattle().enemySquad.GetSlot(-30);
    EXPECT_TRUE(first && first->IsLivingUnit() && first->ownerID == -1);

    heir.active_skill_rsc_id = kSummonSkill;
    Apply(heir, {}, Enemy(0));
    EXPECT_EQ(Enemy(0).unit_id, -1);
    Enemy(0).SetHP(0);
    Apply(heir, {}, Enemy(0));
    Settle();
    EXPECT_TRUE(Enemy(0).unit_id == -31 && Enemy(0).IsLivingUnit() && Enemy(0).ownerID == -1);
}

struct DoppelgangerTest : StageTest {
    DoppelgangerTest() : StageTest("seasoned") {}
};

TEST_F(DoppelgangerTest, EachLeavesACreatureWhereItFalls) {
    const auto dungeon = std::ranges::find_if(Game::RSC().dungeon->dic, [](const auto& entry) {
        return entry.value.DungeonCategory() == DUNGEON_CATEGORY::ADVANCE;
    });
    Choose(dungeon->value.list.at(0).stage_id);
    BattleInfo::Instance().CurrentUnitAdvanceFloor = 1;
    Begin();
    AwaitBattle();
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);

    const SlotList places = TheBattle().enemySquad.Living();
    ASSERT_GT(places.size(), 1u);
    for (BattleSquadSlot* hero : TheBattle().heroSquad.Living()) hero->SetSHIELD(1'000'000);
    for (BattleSquadSlot* place : places) {
        ASSERT_TRUE(place->Unit()->IsDoppelganger);
        place->SetHP_DIR(1);
    }
    std::map<BattleSquadSlot*, int64_t> heirs;
    BattleChecker checker;
    EXPECT_TRUE(RunUntil(
        [&] {
            checker.Look();
            for (BattleSquadSlot* place : places) {
                if (place->isSummoned && place->IsLivingUnit() && place->UA()) heirs[place] = place->unit_id;
            }
            return heirs.size() == places.size();
        },
        120));
    EXPECT_EQ(checker.TakeBreaches(), std::vector<std::string>());
    std::set<int64_t> ids;
    for (const auto& [place, id] : heirs) EXPECT_TRUE(ids.insert(id).second) << id;
}

TEST(SummonLevelTest, FollowsTheSummonersWithinBounds) {
    for (const auto [type, value, level] :
         {std::array{0, 0, 25}, {1, 10, 30}, {2, 50, 1}, {2, 199, 25}, {3, 45, 45}, {9, 1, 30}}) {
        EXPECT_EQ(ActiveSkillSys::GetSummonedLv({.level_type = type, .level_value = value}, 25), level) << type;
    }
}

// --- Bad data

TEST_F(SkillEffectsTest, BadDataIsLoggedAndDoesNothing) {
    Fight({{}}, {{}});
    constexpr int32_t kUnknown = 12345;
    for (const ActiveSkill& skill : {EntryOf(kUnknown, 100), EntryOf(HIT_PERCENT_BASE_PATTERN1_DAMAGE, 100),
                                     EntryOf(SUMMON, 0), EntryOf(DBUFF_APPLY, 0, 1, kUnknown)}) {
        EXPECT_EQ(Changes(skill, {&Enemy(0)}), Amounts{0});
        EXPECT_EQ(TakeErrors().size(), 1u) << skill.MainSPI().pattern;
    }
    EXPECT_EQ(SkillExamination::Examine(Hero(0), EntryOf(SUMMON, 0)),
              SkillExamination::REFUSE_TYPE::NO_EXIST_SUMMON_POSITION);
    EXPECT_EQ(TakeErrors().size(), 1u);

    const Build::Draws none;
    Apply(EntryOf(HIT_PERCENT_MULTI_N_RANDOM_BY_TARGET, 100, 5), {});
}

// --- What the heroes' stats make of buffs

TEST_F(SkillEffectsTest, FallsWorkOnWhatTheRisesHaveMade) {
    Fight({{.atk = 1000, .def = 200, .speed = 100}}, {{}});
    Give(Hero(0), {kAttackUp, kAttackDown, kDefenceUp, kDefenceDown, kSpeedUp});
    const FinalAbility& stats = Hero(0).Unit()->ability.fEnvAbility;
    EXPECT_EQ(stats.ATK(), 1300 - 325);
    EXPECT_EQ(stats.DEF(), 200 + 100 - 61);  // 30 % of 200 is a hair over 60, and falls round down.
    EXPECT_EQ(stats.ATB_SPEED(), 120);
    EXPECT_EQ(Hero(0).Unit()->ability.midEnvAbility.ATK(), 1000);
}

TEST_F(SkillEffectsTest, ChancesCountBothSidesAndStayWithinBounds) {
    Fight({{.row = {.critical = 30, .hit = 5}}}, {{.place = 6, .row = {.dodge = 40, .reduce_critical = 10}}});
    const UnitAbility& ability = Hero(0).Unit()->ability;
    const auto accuracy = [&](float bySkill) { return ability.GetAccuracyRate(&Hero(0), &Enemy(6), bySkill); };
    const auto critical = [&](bool counter) { return ability.GetFinalCriticalRate(&Hero(0), &Enemy(6), counter); };
    EXPECT_EQ(accuracy(0), 65);
    EXPECT_EQ(accuracy(-70), 0);
    EXPECT_EQ(critical(false), 20);
    EXPECT_EQ(critical(true), 70);

    Give(Hero(0), {Boon(Buffs::ACCURACY_RATE_UP, 3, 10), Boon(Buffs::CRITICAL_RATE_UP, 3, 45)});
    Give(Enemy(6), {Bane(Buffs::DODGE_RATE_DOWN, 3, 15)});
    EXPECT_EQ(accuracy(0), 90);
    EXPECT_EQ(critical(false), 65);
    EXPECT_EQ(critical(true), 100);
}

}  // namespace
}  // namespace gh
