// The effects that feed on one particular buff.

#include "SkillTest.h"
#include "battle/loop/BattleATB.h"

namespace gh {
namespace {

using namespace ActivePattern;
using Build::Bane;
using Build::Boon;

class SignatureBuffsTest : public SkillTest {
protected:
    void Stack(BattleSquadSlot& slot, int32_t pattern, int32_t stacks) {
        GiveBuff(slot, Boon(pattern, 9, 0, {.stack = 1, .stack_max = 20}), &slot);
        BuffStack& stack = slot.buffDish.GetBuff(pattern)->buffStack;
        stack.StackMaxCount = 20;  // Diversity's is the number of the squad's attributes.
        stack.SetStackCount(stacks);
    }
};

TEST_F(SignatureBuffsTest, CharmIsSpentOnMoreHits) {
    Fight({{}}, {{.hp = 100'000}});
    const struct {
        int32_t pattern, stacks, roll, total;
    } cases[] = {
        {HIT_PERCENT_MULTI_N_DEBUFF_PLUS_BY_M, 3, 1, 100 + 200},
        {HIT_PERCENT_MULTI_N_DEBUFF_PLUS_BY_M, 4, 2, 100 + 200 + 300 + 400},
        {HIT_PERCENT_REPEAT_N_MULTI_BUFF_COUNT, 4, 4000, 3 * 100},
        {HIT_PERCENT_REPEAT_N_MULTI_BUFF_COUNT, 4, 4001, 2 * 100},
    };
    for (const auto& [pattern, stacks, roll, total] : cases) {
        Stack(Hero(0), Buffs::CHARM, stacks);
        const Rolls rolls = Rolls::Always(roll);
        EXPECT_EQ(Changes(EntryOf(pattern, 100, 2), {&Enemy(0)}), Amounts{-total}) << pattern << " at " << roll;
        RunFor(2);
        EXPECT_EQ(BuffsOf(Hero(0)), Amounts{});
    }
}

TEST_F(SignatureBuffsTest, AmbitionFollowsACharmWithABlowThatCostsItsBearer) {
    Fight({{.skills = {SkillOf(kFrontEnemy, HIT_PERCENT_MULTI_N_DEBUFF_PLUS_BY_M, 100)}}}, {{}});
    const AwakenedSkill& blow = Build::AwakenedRow(
        {.apply_target = kAllEnemies, .apply_value = 250, .apply_pattern = HIT_PERCENT_BY_HP_30_PERCENT_DOWN});
    EXPECT_EQ(Changes(EntryOf(blow.apply_pattern, 250), {&Enemy(0)}), Amounts{0});

    GiveBuff(Hero(0), Boon(Buffs::AMBITION, 3, 0, {.awakend_skill_rsc_id_1 = blow.awakened_skill_rsc_id}), &Hero(0));
    Cast(Hero(0));
    EXPECT_EQ(Amounts({Hero(0).HP(), Enemy(0).HP()}), Amounts({700, 1000 - 100 - 250}));
    EXPECT_EQ(BuffsOf(Hero(0)), Amounts{});
}

TEST_F(SignatureBuffsTest, WhatTheCasterShedsProlongsTheSkillsBuffTargetByTarget) {
    Fight({{.skills = {EntryOf(UNSPELL_N_BUFF_AND_DEBUF_N_UP, 2)}}}, {{}, {}, {}});
    ActiveSkillSys::GetRSC(Hero(0).SkillAt(0).active_skill_rsc_id)->buff1_rsc_id = kAttackDown;
    Give(Hero(0), {kAttackUp, kDefenceUp, kSpeedUp});
    for (const int place : {0, 1, 2}) Give(Enemy(place), {kAttackDown});
    Cast(Hero(0));
    Amounts turns;
    for (const int place : {0, 1, 2}) turns.push_back(Enemy(place).buffDish.GetDurationByBuff_RSC_ID(kAttackDown));
    EXPECT_EQ(turns, Amounts({2 + 2, 2 + 1, 2}));
    EXPECT_EQ(BuffsOf(Hero(0)), Amounts{});
}

TEST_F(SignatureBuffsTest, StarsGoOffByTheirHoldersBuffs) {
    Fight({{.skills = {EntryOf(UNSPELL_BIRTH_DEATH_OF_STAR, 0)}}, {}}, {{}});
    Fell(Hero(1));
    Give(Enemy(0), {kAttackUp, Boon(Buffs::BIRTH_OF_STAR, 3, 20), kDefenceUp, Bane(Buffs::DEATH_OF_STAR, 3, 10)});
    Cast(Hero(0));
    EXPECT_EQ(Hero(1).HP(), 3 * 200);
    EXPECT_EQ(Enemy(0).HP(), 1000 - 2 * 100);  // The birth has gone by then.
    EXPECT_EQ(BuffsOf(Enemy(0)), Amounts{});
}

TEST_F(SignatureBuffsTest, HalfOfTheDiversityGoesToEachAllyAndOffItsCoolTimes) {
    constexpr int32_t kOtherAllies = 1607;
    Fight({{.skills = {SkillOf(kOtherAllies, OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD, 0)}},
           {.skills = {SkillOf(kFrontEnemy, HIT_PERCENT, 100, 8)}},
           {}},
          {{}});
    Stack(Hero(0), Buffs::DIVERSITY, 5);
    Stack(Hero(2), Buffs::DIVERSITY, 1);
    Hero(1).GetSkillCooltime(0).Go();
    Cast(Hero(0));
    Amounts stacks;
    for (const int place : {0, 1, 2}) stacks.push_back(Hero(place).buffDish.GetBuffStackCount(Buffs::DIVERSITY));
    EXPECT_EQ(stacks, Amounts({0, 3, 4}));
    EXPECT_EQ(Wait(Hero(1), 0), 5);
}

}  // namespace
}  // namespace gh
