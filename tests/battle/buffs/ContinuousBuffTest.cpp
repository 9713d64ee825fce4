/*
 * Checks buffs and debuffs that act turn by turn, first as bare amounts and then inside running
 * fights. The amounts come from asking the buff logic for its damage records, which leaves the
 * hero's health as it was, so many patterns can be tried on one hero. The other tests give a buff,
 * play turns, and read health or the event log. Fight has to set up the squads before a slot is
 * used.
 */
#include "battle/buffs/ContinuousBuffLogicPattern.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/skills/ActiveSkillSys.h"
#include "engine/text/Format.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

using Build::Bane;
using Build::Boon;

class ContinuousBuffTest : public BattleTest {
protected:
    using enum SkillPatternInfo::PATTERN;

    // What one firing does to the hero, cast with an attack of 200: healing above 0, damage below.
    static int64_t Firing(int32_t buffId) {
        // Setting val directly replaces a cast, so no caster is needed. The logic fills only the
        // record list, so one firing does not influence the next.
        const auto buff = BuffInstance::CreateBuffInstance(buffId);
        buff->val = 200;
        BattleDamageList records;
        ContinuousBuffLogicPattern::Logic(Hero(0), *buff, records);
        int64_t change = 0;
        for (const BattleDamageInfo& record : records) change += record.is_positive ? record.degree : -record.degree;
        return change;
    }
    // The reduction changes the amount in place. It goes by the hero's defence, so call this only
    // once the fight is set up.
    static int32_t PastDefence(int32_t amount) {
        ActiveSkillSys::CalDotReductionRate(Hero(0), amount);
        return amount;
    }
    static int TicksIn(const Events& events) {
        return static_cast<int>(
            std::ranges::count_if(events, [](const auto& event) { return event.starts_with("H0 -"); }));
    }
};

TEST_F(ContinuousBuffTest, EachPatternHasItsAmountAndItsTurn) {
    Fight({{.def = 2000}}, {{}});
    Hero(0).SetHP(300);
    Hero(0).SetSHIELD(50);
    // If defence cut nothing, the table could not tell patterns that respect it from those that
    // ignore it.
    ASSERT_LT(PastDefence(100), 100);
    const struct {
        int32_t pattern, turns, value;
        int64_t change;
    } cases[] = {
        {REGEN, 3, 50, +100},
        {REGEN_AND_IF_DIE_HALF_REVIVE, 3, 25, +50},
        {BLEED, 3, 50, -PastDefence(100)},
        {BURN, 3, 100, -PastDefence(200)},
        {FROSTBITE, 3, 25, -PastDefence(50)},
        {POISON, 3, 25, -PastDefence(250)},
        {TIME_BOMB, 2, 150, 0},
        {TIME_BOMB, 1, 150, -300},
        {DEATH_SENTENCE, 1, 50, -175},
        {DEATH_SENTENCE, 1, 100, -700},
        {DAMAGE_AFTER_BLOCK_DAMAGE, 1, 100, -300},
        {DAMAGE_AFTER_BLOCK_DAMAGE, 1, 125, -1},
        {DIE_AFTER_BLESSING, 1, 0, -700},
        {DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE, 1, 0, -700},
        {CURE_AFTER_BLESSING, 1, 50, +800},
        {ATK_UP, 1, 50, 0},
    };
    // Poison takes 25 % of the full health of 1000, while a burn goes by the attack of 200. A time
    // bomb is silent until its last turn. A death sentence goes by health plus shield: 50 % of 350
    // is 175, but 100 % takes double, 700.
    for (const auto& [pattern, turns, value, change] : cases) {
        EXPECT_EQ(Firing(Bane(pattern, turns, value)), change) << pattern << " with " << value;
    }

    // A roll of 49 lets the damage through and 50 stops it. Defence does not lessen this 100.
    const Rolls rolls{49, 50};
    EXPECT_EQ(Firing(Bane(DAMAGE_PER_TURN_WITH_PROBABILITY, 3, 50)), -100);
    EXPECT_EQ(Firing(Bane(DAMAGE_PER_TURN_WITH_PROBABILITY, 3, 50)), 0);

    // Twice this health is more than an int32_t holds, so the killing amount must stop at the
    // largest value instead of wrapping.
    Hero(0).SetMAX_HP(2'000'000'000);
    Hero(0).SetHP(2'000'000'000);
    EXPECT_EQ(Firing(Bane(DEATH_SENTENCE, 1, 100)), -std::numeric_limits<int32_t>::max());
}

TEST_F(ContinuousBuffTest, AWoundTicksWhenItIsDealtAndThenByItsCycle) {
    ActiveSkill wound = SkillOf(kFrontEnemy, ActivePattern::DBUFF_APPLY, 0);
    wound.buff1_rsc_id = Bane(BLEED, 5, 50, {.cycle = 2});
    wound.buff1_prob = 100;
    Fight({{.atk = 1}}, {{.skills = {wound}}});

    // The first entry is the tick at the cast; the others are the hero's five turns, of which the
    // first and third tick.
    std::vector<int> ticks{TicksIn(Cast(Enemy(0)))};
    for (int turn = 0; turn < 5; ++turn) ticks.push_back(TicksIn(Turn(Hero(0))));
    EXPECT_EQ(ticks, std::vector({1, 1, 0, 1, 0, 0}));
    EXPECT_FALSE(Hero(0).buffDish.IsExistDebuff());
}

TEST_F(ContinuousBuffTest, AFoxBuffCastsItsSkillsEachTurn) {
    const auto cure = [](int32_t amount) {
        const AwakenedSkill row{
            .apply_target = 1050, .apply_value = amount, .apply_pattern = ActivePattern::CURE_STATIC};
        return Build::AwakenedRow(row).awakened_skill_rsc_id;
    };
    Fight({{.atk = 1}}, {{}});
    Hero(0).SetHP(100);
    GiveBuff(Hero(0), Boon(FOX_RAIN, 2, 0, {.awakend_skill_rsc_id_1 = cure(10), .awakend_skill_rsc_id_2 = cure(5)}));
    for (const int32_t hp : {115, 130, 130}) {
        Turn(Hero(0));
        EXPECT_EQ(Hero(0).HP(), hp);
    }
}

TEST_F(ContinuousBuffTest, ABuffWhoseCasterIsForgottenStillActsAndKills) {
    Fight({{}, {}}, {{}});
    GiveBuff(Hero(0), Bane(POISON, 3, 1000), &Enemy(0));
    // Poison goes by its victim's full health, so it can act without the link to its caster.
    Hero(0).buffDish.ClearGeneratedSlot();
    EXPECT_EQ(Turn(Hero(0)).at(2), "H0 falls");
}

TEST_F(ContinuousBuffTest, TheLastStackOfAnObservationKills) {
    Fight({{}, {}}, {{}});
    const int32_t observation = Bane(OBSERVATION, 9, 0, {.stack = 1, .stack_max = 3});
    // The third giving reaches stack_max and kills; the value of 0 plays no part.
    for (const int32_t hp : {1000, 1000, 0}) {
        GiveBuff(Hero(0), observation, &Enemy(0));
        Hero(0).PlayNumbers();
        Settle();
        EXPECT_EQ(Hero(0).HP(), hp);
    }
}

TEST_F(ContinuousBuffTest, TheDeathOfAStarComesLastSetsOffItsBirthAndTakesTheBuffs) {
    Fight({{.atk = 1}}, {{}, {}});
    Enemy(1).KillUnit();
    Settle();
    Hero(0).SetHP(500);
    // The death of the star is given first but must act last, or it would take the regeneration
    // before that heals. Two boons cost 10 % of 1000 each, and the enemy comes back with 20 % for
    // each of them, 400.
    for (const int32_t buff :
         {Bane(DEATH_OF_STAR, 1, 10), Boon(REGEN, 3, 100), Boon(ATK_UP), Bane(BIRTH_OF_STAR, 5, 20)}) {
        GiveBuff(Hero(0), buff, &Enemy(0));
    }

    Turn(Hero(0));
    EXPECT_EQ(Hero(0).HP(), 500 + 100 - 200) << "the regeneration has acted, and two buffs have cost a tenth each";
    EXPECT_EQ(Enemy(1).HP(), 400);
    EXPECT_FALSE(Hero(0).buffDish.IsExistBuff());
}

TEST_F(ContinuousBuffTest, TheBirthOfAStarWithoutBuffsRevivesNobody) {
    Fight({{.atk = 1}}, {{}, {}});
    Enemy(1).KillUnit();
    Settle();
    GiveBuff(Hero(0), Bane(BIRTH_OF_STAR, 1, 20), &Enemy(0));
    Turn(Hero(0));
    EXPECT_EQ(Enemy(1).STATUS(), BattleSquadSlot::STATUS_TYPE::DIED);
    // A direct revival works, so what kept the enemy dead above was the lack of buffs.
    EXPECT_TRUE(Enemy(1).Rebirth(50, false));
}

TEST_F(ContinuousBuffTest, TheRuneBossesLastAttackSparesNobody) {
    Fight({{}, {}}, {{.atk = 1}});
    GiveBuff(Hero(1), Boon(REVIVE_RATE_HP_BY_DIE, 3, 50));
    GiveBuff(Enemy(0), Boon(RUNE_BOSS_LAST_ATTACK, 1));
    Turn(Enemy(0));
    EXPECT_TRUE(TheBattle().heroSquad.IsHPTotalZero());
}

}  // namespace
}  // namespace gh
