#include <set>

#include "app/Game.h"
#include "battle/loop/BattleATB.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/targeting/AwakenedSkillBattleControl.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/RowTexts.h"
#include "data/schema/GhRSC.h"
#include "engine/animation/Animation.h"
#include "engine/controls/SpriteText.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class AwakenedSkillTest : public BattleTest {
protected:
    using Timing = AwakenedSkillSys::ApplyTiming;
    using Origin = AwakenedSkillInstance::CREATE_TYPE;
    using enum AwakenedSkillSys::ApplyTiming;
    using enum SkillPatternInfo::PATTERN;

    static constexpr int32_t kItself = 1050, kBlow = 101100, kCastBuff = 9800000;

    static AwakenedSkill At(Timing timing, int32_t pattern, int32_t value = 0, AwakenedSkill row = {}) {
        if (!PatternSys::GetRSC(pattern))
            Build::PatternRow(pattern, Pattern::PATTERN_TYPE::BOOST, Pattern::PURPOSE_TYPE::CONTROL);
        row.check_timing = static_cast<int32_t>(timing);
        row.apply_pattern = pattern;
        row.apply_value = value;
        if (row.apply_target == 0) row.apply_target = kItself;
        return row;
    }

    static void Grant(BattleSquadSlot& slot, const AwakenedSkill& row, Origin origin = Origin::HIDDEN) {
        AwakenedSkillBattleControl::AddAwakenedSkill(*slot.Unit(), Build::AwakenedRow(row), origin);
    }

    static bool Fire(Timing timing, int32_t temp = 0) {
        return AwakenedSkillSys::ApplyAwakenedSkill(timing, &Hero(0), &Enemy(0), temp);
    }

    // Takes the queued actions away: "H0 2000" for who acts on which target id.
    static Events TakeQueued() {
        Events told;
        for (const auto& action : std::exchange(TheBattle().ATB.queues.awakenedActiveSkillQueue, {})) {
            told.push_back(Format("{0}{1} {2}", action.slot->IsHeroSide() ? "H" : "E",
                                  action.slot->GetSlotCampBoardIndex(), action.skill->MainSPI().target));
        }
        return told;
    }

    static int32_t AttackOf(const BattleSquadSlot& slot) {
        return static_cast<int32_t>(slot.Unit()->ability.fEnvAbility.ATK());
    }
    static AwakenedSkillBattleInfo& CountersOf(BattleSquadSlot& slot) { return slot.awakenedSkillDish.GetBattleInfo(); }

    struct Condition {
        int32_t id, value, value2;
        bool holds;
        int32_t damage = 0;
    };
    static void ExpectConditions(std::initializer_list<Condition> conditions, BattleSquadSlot* target) {
        for (const auto& [id, value, value2, holds, damage] : conditions) {
            EXPECT_EQ(AwakenedSkillSys::CheckApplyCondition(&Hero(0), target, id, value, value2, damage), holds)
                << "condition " << id << " with " << value << ", " << value2;
        }
    }
};

// --- Conditions

TEST_F(AwakenedSkillTest, ConditionsReadBothUnitsAndTheSquad) {
    Fight({{.hp = 2'000'000'000 / 50, .atk = 200, .row = {.attribute = 4}}, {.row = {.class_index = 3}}, {}},
          {{.def = 10, .place = 1, .row = {.attribute = 5, .class_index = 1}}});
    Hero(0).SetHP(Hero(0).MAX_HP() * 3 / 4 - 1);  // A hundred times this is beyond 32 bits.
    Enemy(1).SetHP(300);
    CountersOf(Hero(0)).SetAttackedTarget(1);
    const Build::Draws none;

    ExpectConditions({{0, 0, 0, true},   {3, 74, 0, true},  {3, 75, 0, false}, {4, 74, 0, true},  {4, 73, 0, false},
                      {5, 30, 0, true},  {5, 31, 0, false}, {6, 30, 0, true},  {6, 29, 0, false}, {12, 0, 0, false},
                      {14, 0, 0, true},  {15, 0, 0, true},  {16, 0, 0, true},  {17, 2, 0, true},  {17, 3, 0, false},
                      {20, 1, 0, true},  {20, 2, 0, false}, {45, 2, 0, true},  {45, 1, 0, false}, {40, 0, 0, false},
                      {47, 0, 0, true},  {48, 0, 0, false}, {49, 0, 0, true},  {55, 0, 0, false}, {58, 0, 0, true},
                      {58, 1, 0, false}, {38, 0, 0, false}, {61, 0, 0, false}, {-1, 0, 0, false}},
                     &Enemy(1));
    ExpectConditions({{7, 10, 0, true, 4'000'000},
                      {7, 10, 0, false, 3'999'999},
                      {8, 9, 0, true, 3'999'999},
                      {54, 5, 0, true, 5},
                      {54, 5, 0, false, 6},
                      {59, 5, 0, true, 5}},
                     nullptr);
    for (const int32_t id : {5, 6, 13, 14, 15, 16, 18, 19, 20, 21, 33, 39, 40, 42, 43, 45, 47, 48, 49, 55})
        ExpectConditions({{id, id == 6 ? 100 : 0, 0, false}}, nullptr);
}

TEST_F(AwakenedSkillTest, ConditionsOnBuffsLookAtTheRightUnit) {
    Fight({{}}, {{}});
    const struct {
        int32_t buff;
        std::vector<int32_t> onTarget, onOwner;
    } cases[] = {
        {101, {21}, {34}},
        {201, {22, 33}, {}},
        {203, {23, 31, 33}, {50}},
        {210, {24, 31, 33}, {50}},
        {206, {25, 31, 33}, {50}},
        {209, {26, 31, 33}, {50}},
        {211, {27, 32, 33}, {41, 52}},
        {204, {28, 32, 33}, {52}},
        {205, {29, 32, 33}, {41, 52}},
        {207, {30, 32, 33}, {52}},
    };
    const auto holding = [](BattleSquadSlot& owner, BattleSquadSlot& target) {
        std::vector<int32_t> ids;
        for (const int32_t id : {21, 22, 23, 24, 25, 26, 27, 28, 29, 30, 31, 32, 33, 34, 41, 50, 52}) {
            if (AwakenedSkillSys::CheckApplyCondition(&owner, &target, id, 0, 0, 0)) ids.push_back(id);
        }
        return ids;
    };
    for (const auto& [buff, onTarget, onOwner] : cases) {
        GiveBuff(Enemy(0), buff, &Hero(0));
        EXPECT_EQ(holding(Hero(0), Enemy(0)), onTarget) << buff;
        EXPECT_EQ(holding(Enemy(0), Hero(0)), onOwner) << buff;
        Enemy(0).buffDish.InitBuffs();
        Settle();
    }
}

TEST_F(AwakenedSkillTest, ConditionsRollBeforeOrAfterTheirOtherHalf) {
    Fight({{.atk = 200, .skills = {SkillOf(kFrontEnemy, kBlow, 100)}}, {}}, {{.def = 10}});
    GiveBuff(Enemy(0), 204, &Hero(0));
    Hero(0).GetSkillCooltime(0).Go();

    // Each of these draws 29.9, which counts as 29.
    const Condition rolling[] = {
        {1, 30, 0, true},      {1, 29, 0, false},   {2, 28, 0, true},   {2, 29, 0, false},  {19, 30, 0, true},
        {36, 30, 100, true},   {37, 30, 99, false}, {39, 0, 30, true},  {42, 0, 30, true},  {42, 30, 0, false},
        {44, 30, 2, true},     {46, 30, 2, false},  {51, 30, 0, false}, {53, 30, 0, false}, {56, POISON, 30, true},
        {56, BURN, 30, false}, {57, 1, 30, true},   {57, 2, 30, false}, {60, 30, 1, true},  {60, 30, 2, false},
    };
    for (const Condition& condition : rolling) {
        const Build::Draws one({29.9});
        ExpectConditions({condition}, &Enemy(0));
    }
    const Build::Draws none;
    ExpectConditions({{18, 100, 100, false}, {43, 100, 100, false}}, &Enemy(0));
}

// --- Who answers

TEST_F(AwakenedSkillTest, EachTimingBelongsToOneOfTheTwo) {
    Fight({{}}, {{}});
    const std::set<int> receivers{7, 8, 11, 12, 13, 18, 19, 22, 27, 29, 32, 37, 50}, never{0, 30, 99};
    for (int timing = 0; timing <= 99; timing = timing == 57 ? 99 : timing + 1) {
        for (BattleSquadSlot* slot : {&Hero(0), &Enemy(0)}) Grant(*slot, At(Timing{timing}, kBlow));
        Fire(Timing{timing});
        const Events expected{receivers.contains(timing) ? "E0 1050" : "H0 1050"};
        EXPECT_EQ(TakeQueued(), never.contains(timing) ? Events() : expected) << timing;
    }
    Fire(ATTACK_AFTER_AND_DEFENCE_AFTER, 1);
    EXPECT_EQ(TakeQueued(), Events({"E0 4001"}));
}

TEST_F(AwakenedSkillTest, SquadsHearOfDeathsHitsAndRevivals) {
    Fight({{}, {}, {}}, {{}, {}});
    for (BattleSquadSlot* slot : {&Hero(0), &Hero(1), &Hero(2), &Enemy(0), &Enemy(1)}) {
        for (const Timing timing : {HERO_DEATH_AFTER_SQUAD, HERO_REBIRTH_AFTER_SQUAD, ENEMY_REBIRTH_AFTER_SQUAD})
            Grant(*slot, At(timing, kBlow));
        Grant(*slot, At(DEFENCE_AFTER_SQUAD, kBlow, 0, {.check_value = 5, .check_pattern = 59}));
        Grant(*slot, At(DEFENCE_AFTER_SQUAD, kBlow));
        Grant(*slot, At(ENEMY_REBIRTH_BY_ACTIVESKILL, kBlow, 0, {.apply_target = 1168}));
    }
    Hero(2).SetHP(0);

    AwakenedSkillSys::ApplyTimingHeroDeathAfter(&Enemy(0), &Hero(0));
    EXPECT_EQ(TakeQueued(), Events({"H1 1050"}));
    AwakenedSkillSys::ApplyTimingDefenceAfter(&Enemy(0), &Hero(1), 5, false, nullptr, 59);
    EXPECT_EQ(TakeQueued(), Events({"H0 1050"}));
    Hero(0).FireRebirthTimings();
    EXPECT_EQ(TakeQueued(), Events({"H1 1050", "E0 1050", "E1 1050"}));
    AwakenedSkillSys::ApplyAwakenedSkill_Squad(ENEMY_REBIRTH_BY_ACTIVESKILL, &Hero(0), 3);
    EXPECT_EQ(TakeQueued(), Events({"E0 1162"}));
}

TEST_F(AwakenedSkillTest, ALimitCountsOnlyTheTimesThatTheConditionHeld) {
    Fight({{.awakened = {At(ATTACK_NOW, kBlow, 0,
                            {.check_value = 5, .check_pattern = 54, .awakend_skill_max_count = 2})}}},
          {{}});
    for (const int32_t damage : {9, 9, 1, 1, 1}) Fire(ATTACK_NOW, damage);
    EXPECT_EQ(TakeQueued().size(), 2u);
}

// --- What they do

TEST_F(AwakenedSkillTest, EverySecondHitTakenIsAnsweredOnTheAttacker) {
    const AwakenedSkill answer =
        At(DEFENCE_AFTER, kBlow, 50, {.check_value = 2, .check_pattern = 11, .apply_target = 4001});
    Fight({{}}, {{.awakened = {answer}}});
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100"}));
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100", "H0 -50"}));
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -100"}));
}

TEST_F(AwakenedSkillTest, EverySecondSkillKnowsTheTargetsOfTheOneBefore) {
    const AwakenedSkill again = At(ATTACK_AFTER, kBlow, 50, {.check_pattern = 13, .apply_target = 4001});
    Fight({{.skills = {SkillOf(kFrontEnemy, kBlow, 100)}, .awakened = {again}}}, {{}});
    std::vector<int32_t> left;
    for (int cast = 0; cast < 3; ++cast) {
        Cast(Hero(0));
        left.push_back(Enemy(0).HP());
    }
    EXPECT_EQ(left[0], 900);
    EXPECT_LT(left[1], 800);
    EXPECT_EQ(left[2], left[1] - 100);
}

TEST_F(AwakenedSkillTest, AnEffectEndsWithItsActionUnlessItAccumulates) {
    Fight({{.def = 100, .awakened = {At(ATTACK_READY, ATK_UP, 50), At(ATTACK_READY, DEF_UP_BY_ACC_AWAKENDSKILL, 10)}}},
          {{}});
    EXPECT_EQ(Attack(Hero(0)), Events({"H0 attacks", "E0 -150"}));
    EXPECT_EQ(AttackOf(Hero(0)), 100);
    EXPECT_EQ(Hero(0).Unit()->ability.fEnvAbility.DEF(), 110);

    for (int firing = 0; firing < 12; ++firing) Fire(ATTACK_READY);
    EXPECT_EQ(AttackOf(Hero(0)), 150);
    EXPECT_EQ(Hero(0).Unit()->ability.fEnvAbility.DEF(), 200);
}

TEST_F(AwakenedSkillTest, AGivenEffectGoesWithEitherUnit) {
    Fight({{.awakened = {At(ATTACK_BEFORE, ATK_DOWN, 50, {.apply_target = 4999})}}}, {{}});
    AwakenedSkillDish &giver = Hero(0).awakenedSkillDish, &receiver = Enemy(0).awakenedSkillDish;
    const std::function<void()> ends[] = {
        [&] { giver.PassDurationAks(); },
        [&] { giver.InitAwakens(false, false); },
        [&] { receiver.PassDurationAks(); },
        [&] { receiver.InitAwakens(true, true); },
    };
    for (const auto& end : ends) {
        Fire(ATTACK_BEFORE);
        EXPECT_EQ(AttackOf(Enemy(0)), 50);
        end();
        EXPECT_EQ(AttackOf(Enemy(0)), 100);
        giver.PassDurationAks();
        EXPECT_TRUE(giver.aksOwnerList.empty());
    }
    AwakenedSkillSys::ApplyAwakenedSkill(ATTACK_BEFORE, &Hero(0), nullptr);
    EXPECT_TRUE(giver.aksOwnerList.empty());
}

TEST_F(AwakenedSkillTest, HealthByDefenceAndDefenceByHealthDoNotChaseEachOther) {
    Fight({{.def = 100,
            .awakened = {At(STATIC, HP_UP_BY_DEFENCE, 10),
                         At(CAL_BASE_STAT, DEF_UP, 100, {.check_value = 50, .check_pattern = 4})}}},
          {{}});
    const auto& stats = Hero(0).Unit()->ability.fEnvAbility;
    EXPECT_EQ(stats.DEF(), 100);
    Hero(0).SetHP(100);
    EXPECT_EQ(stats.DEF(), 200);
}

TEST_F(AwakenedSkillTest, SomeSkillsQueueAttacksOrSetMarks) {
    Fight({{.awakened = {At(ENEMY_DEATH, ATTACK_NORMAL_FOR_ENEMY_DEATH), At(DEBUFF_RECIVE, WHOLE_DURATION_RATE_DOWN),
                         At(DEFENCE_SUCCESS_FIRST, COUNTER_ATTACK_COUNT_UP_BY_MY_UNIT_COUNT),
                         At(BATTLE_START, IMMEDIATE_ATTACK)}},
           {},
           {}},
          {{.hp = 250}, {}});
    Fire(BATTLE_START);
    EXPECT_TRUE(CountersOf(Hero(0)).CheckImmediateAttack());
    Fire(DEBUFF_RECIVE);
    EXPECT_EQ(CountersOf(Hero(0)).GetDebuffDuration(), 1);

    Fire(DEFENCE_SUCCESS_FIRST, 1);
    EXPECT_EQ(Settle(), Events({"H0 counters", "E0 -100", "H0 counters", "E0 -100"}));
    Attack(Hero(0));
    EXPECT_EQ(Enemy(1).HP(), 900);
}

TEST_F(AwakenedSkillTest, ARuneSharesItsChanceToForbidRevivalAmongTheTargets) {
    Fight({{}}, {{}});
    Grant(Hero(0), At(ENEMY_DEATH_BY_ACTIVESKILL, REBIRTH_RESISTANCE_UP, 0, {.check_value = 100, .check_pattern = 1}),
          Origin::RUNE);
    const struct {
        int32_t targets;
        double roll;
        bool forbids;
    } cases[] = {{3, 34, false}, {3, 33, true}, {0, 99, true}};
    for (const auto& [targets, roll, forbids] : cases) {
        const Build::Draws draw({roll});
        CountersOf(Enemy(0)).InitResurrectResistance();
        Fire(ENEMY_DEATH_BY_ACTIVESKILL, targets);
        EXPECT_EQ(CountersOf(Enemy(0)).CheckResurrectResistance(), forbids) << targets << " targets, roll " << roll;
    }
}

TEST_F(AwakenedSkillTest, APetActsOnceForItsSideAndAUnitSummonsOnce) {
    Fight({{.awakened = {At(HERO_DEATH_AFTER_SQUAD, ActivePattern::SUMMON)}}, {}}, {{}});
    for (BattleSquadSlot* hero : {&Hero(0), &Hero(1)}) {
        Grant(*hero, At(BATTLE_START, kCastBuff), Origin::PET);
        AwakenedSkillSys::ApplyAwakenedSkill(BATTLE_START, hero, nullptr);
        Fire(HERO_DEATH_AFTER_SQUAD);
    }
    EXPECT_EQ(TakeQueued(), Events({"H0 1050", "H0 1050"}));
}

TEST_F(AwakenedSkillTest, PoisonHealsUpToAShareOfTheHealth) {
    Fight({{.hp = 3000, .awakened = {At(CONT_DMG_BEFORE, HP_UP_BY_STATE_BLEED_BURN, 10)}}}, {{}});
    Hero(0).SetHP(1000);
    EXPECT_TRUE(Fire(CONT_DMG_BEFORE, 500));
    Hero(0).PlayNumbers();
    Settle();
    EXPECT_EQ(Hero(0).HP(), 1300);
}

// Its owner is hurt, fells an enemy, strikes a poisoned one, is hit three times, takes a turn and falls.
TEST_F(AwakenedSkillTest, EachSampleSkillWithATimingChangesTheFight) {
    constexpr int32_t kPoison = 204;
    const auto fight = [this](const Fighter& owner) {
        Fight({owner}, {{.hp = 10}, {.hp = 5000, .place = 3}});
        Hero(0).SetHP_DIR(450);
        GiveBuff(Enemy(3), kPoison);
        std::string told;
        const auto add = [&](const Events& events) {
            for (const std::string& event : events) told += event + ", ";
        };
        for (BattleSquadSlot* actor : {&Hero(0), &Hero(0), &Enemy(3), &Enemy(3), &Enemy(3)}) add(Attack(*actor));
        add(Turn(Hero(0)));
        Hero(0).SetHP_DIR(1);
        add(Attack(Enemy(3)));
        return told;
    };
    const std::string without = fight({});
    for (const auto& [id, row] : RowMap(Game::RSC().awakened_skill->dic)) {
        if (row.check_timing == 0 || row.awakeningJewelCondition.empty()) continue;
        AwakenedSkill skill = row;
        skill.awakeningJewelCondition.clear();
        if (skill.check_pattern == 1) skill.check_value = 100;  // Its chance.
        EXPECT_NE(fight({.awakened = {skill}}), without) << id;
    }
}

TEST_F(AwakenedSkillTest, TheSampleRevivalWorksOnceAndThePhoenixBesideIt) {
    Fight({{.row = {.hidden_awakened_skill_id_list = {14}}}, {}}, {{.atk = 5000}});
    GiveBuff(Hero(0), 118);
    Attack(Enemy(0));
    EXPECT_EQ(Hero(0).HP(), 300);
    Attack(Enemy(0));
    EXPECT_EQ(Hero(0).HP(), 0);

    GiveBuff(Hero(1), 118);
    Attack(Enemy(0));
    EXPECT_EQ(Hero(1).HP(), 300);
}

TEST_F(AwakenedSkillTest, TheSampleBossesBeginWithTheirBuffs) {
    const auto skillsOf = [](int32_t boss) { return Game::RSC().unit->dic.At(boss).hidden_awakened_skill_id_list; };
    Fight({{}}, {{.row = {.hidden_awakened_skill_id_list = skillsOf(20103)}},
                 {.row = {.hidden_awakened_skill_id_list = skillsOf(20104)}}});
    Play(2);
    EXPECT_TRUE(Enemy(0).buffDish.IsExistBuffPattern(RUNE_BOSS_LAST_ATTACK));
    EXPECT_TRUE(Enemy(1).buffDish.IsExistBuffPattern(ATTACK_AFTER_DEATH));
}

TEST_F(AwakenedSkillTest, GuardsAskTheirSquad) {
    Fight({{.awakened = {At(STATIC, ALLY_OVER_2_HP_STATIC_X, 2),
                         At(STATIC, ALLY_ATTACKER_OVER_N_HP_STATIC_X, 0,
                            {.check_value = 50, .check_pattern = 60, .check_value2 = 1})}},
           {}},
          {{}});
    Grant(Hero(0), At(STATIC, BLOCK_DAMAGE, Hero(1).Unit()->rsc_id));
    for (const bool hasAlly : {true, false}) {
        const Build::Draws roll({49});
        EXPECT_EQ(AwakenedSkillSys::CheckAllyStaticHPX(Hero(0)), hasAlly);
        EXPECT_EQ(AwakenedSkillSys::CheckBlockDamage(Hero(0)), hasAlly);
        EXPECT_EQ(AwakenedSkillSys::CheckAllyAttackerStaticHPX(Hero(0)), hasAlly);
        EXPECT_FALSE(AwakenedSkillSys::CheckHPRateBlockDamage(Hero(0)));
        Hero(1).SetHP(0);
    }
}

TEST_F(AwakenedSkillTest, TextsRiseOverTheUnitThatTheyConcern) {
    FillRowTexts(Game::RSC(), "ENG");
    Fight({{}}, {{}});
    const auto shownOver = [](const BattleSquadSlot& slot) {
        BSUIInfo& bar = *slot.BSUI_INFO();
        std::string shown;
        for (const GameObject* line : bar.EFFECT_FONT_POOL()->Children()) {
            const auto* animation = line->GetComponentInChildren<Animation>();
            if (animation && animation->IsPlaying()) shown += line->GetComponentInChildren<SpriteText>()->Text();
        }
        bar.StopEffectFont();
        return shown;
    };
    const auto words = [](int32_t id) { return id ? Game::RSC().skill_invocation->dic.At(id).pattern_effect_txt : ""; };
    const struct {
        AwakenedSkill skill;
        int32_t overOwner, overTarget;
    } cases[] = {
        {At(ATTACK_BEFORE, FINAL_DAMAGED_UP, 0, {.check_value = 70, .check_pattern = 5}), 0, 24},
        {At(ATTACK_BEFORE, FINAL_DAMAGED_UP, 0, {.check_value = 60, .check_pattern = 5}), 0, 0},
        {At(ATTACK_BEFORE, FINAL_DAMAGED_UP, 0, {.check_value = 100, .check_pattern = 4}), 23, 0},
        {At(ATTACK_BEFORE, PENETRATE_RATE_UP), 0, 4},
        {At(TURN_START, 203101, 20), 82, 0},
        {At(TURN_START, 203103, 20), 0, 0},
        {At(ENEMY_DEATH, 203100), 56, 0},
        {At(ACTIVE_AFTER, kCastBuff, 0, {.check_value = 2, .check_pattern = 10, .buff_rsc_id = Build::Boon(BLESSING)}),
         83, 0},
    };
    for (const auto& [skill, overOwner, overTarget] : cases) {
        AwakenedSkillBattleControl::ClearAwakenedSkill(*Hero(0).Unit());
        Grant(Hero(0), skill);
        CountersOf(Hero(0)).ACTIVE_SKILL_COUNT = 2;
        Fire(Timing{skill.check_timing});
        TakeQueued();
        for (BattleSquadSlot* slot : {&Hero(0), &Enemy(0)}) slot->BSUI_INFO()->SetPlayEffectFontAll();
        Step();
        EXPECT_EQ(shownOver(Hero(0)), words(overOwner)) << skill.apply_pattern;
        EXPECT_EQ(shownOver(Enemy(0)), words(overTarget)) << skill.apply_pattern;
    }
}

}  // namespace
}  // namespace gh
