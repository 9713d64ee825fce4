/*
 * Checks single buff instances without a battle: how their turns, cycles and stacks run out, what
 * a clone takes over, and how much a list of effects adds to a unit's sums. Cast registers a row
 * built for the test and creates an instance from its id. The tests then pass turns by hand, or
 * hand a list of instances to the PatternSys functions, with a holder only where the pattern
 * depends on one.
 */
#include "battle/buffs/BuffInstance.h"

#include "battle/buffs/PatternSys.h"
#include "battle/skills/SkillPatternInfo.h"
#include "support/GameTest.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

class BuffInstanceTest : public GameTest {
protected:
    using enum SkillPatternInfo::PATTERN;
    using Duration = BuffDuration::DURATION_STATE;

    static std::shared_ptr<BuffInstance> Cast(Buff row) {
        return BuffInstance::CreateBuffInstance(Build::BuffRow(row).buff_rsc_id);
    }
};

TEST_F(BuffInstanceTest, TurnsAndCyclesRunOut) {
    const auto buff = Cast({.duration = 2, .cycle = 1});
    EXPECT_TRUE(buff->IsFirst());
    // Cycles and turns are counted apart: the single cycle is over here, while one of the two
    // turns is left.
    buff->PassCycle();
    buff->Pass();
    EXPECT_FALSE(buff->IsFirst());
    EXPECT_EQ(buff->buffCycle.State, BuffCycle::CYCLE_STATE::FINISH);
    EXPECT_EQ(buff->duration.State, Duration::FLOW);
    buff->Pass();
    EXPECT_EQ(buff->duration.State, Duration::FINISH);
}

TEST_F(BuffInstanceTest, AShorterDurationTakesAnEffectAtItsEndAlong) {
    // The cycle is cut only where it would outlast what remains: with 3 turns less 1, a cycle of 3
    // drops to 2 and a cycle of 1 stays. Fractions are dropped, so 2.9 takes 2 turns and leaves 1.
    // Taking all 3 ends the buff, and both calls then return false.
    const struct {
        int32_t cycle;
        float turns;
        bool lasts;
        int32_t durationLeft, cycleLeft;
    } cases[] = {{3, 1, true, 2, 2}, {3, 2.9f, true, 1, 1}, {1, 1, true, 2, 1}, {3, 3, false, 0, 0}};
    for (const auto& c : cases) {
        const auto buff = Cast({.duration = 3, .cycle = c.cycle});
        EXPECT_EQ(buff->SetDurationReduce(c.turns), c.lasts);
        EXPECT_EQ(std::tuple(buff->duration.DURATION, buff->buffCycle.CYCLE, buff->CheckApplyReduceDuration()),
                  std::tuple(c.durationLeft, c.cycleLeft, c.lasts));
    }
}

TEST_F(BuffInstanceTest, AStackBuffLastsUntilItsStacksAreUsed) {
    const auto buff = Cast({.duration = 1, .stack = 1, .stack_max = 5});
    EXPECT_EQ(buff->buffStack.StackCount(), 1);
    // Ten more stacks stop at the limit of 5. The pass after it would end an ordinary buff of 1
    // turn, but one with stacks goes on.
    buff->PassStack(10);
    buff->Pass();
    EXPECT_EQ(buff->buffStack.StackCount(), 5);
    EXPECT_EQ(buff->duration.State, Duration::FLOW);
    // Using more stacks than there are stops at 0, and the buff is marked for removal instead of
    // running out.
    buff->UseStack(7);
    EXPECT_EQ(buff->buffStack.StackCount(), 0);
    EXPECT_EQ(buff->duration.State, Duration::REMOVE);
}

TEST_F(BuffInstanceTest, ACloneGoesOnByItselfFromWhereItsSourceStood) {
    auto source = Cast({.pattern_rsc_id = BLESSING, .value = 3, .duration = 3});
    // The count starts at the row's value of 3, so 1 is left for the clone to take over.
    source->blessingCount -= 2;
    source->SetStackLock(true);
    source->Pass();
    const auto clone = BuffInstance::CreateBuffInstanceClone(*source);
    // The clone must not lean on its source, so the source is released before the clone is used.
    // Of 3 turns the source has passed one and the clone passes another, which leaves 1. The lock
    // is not taken over.
    source.reset();
    clone->Pass();
    EXPECT_EQ(std::tuple(clone->blessingCount, clone->duration.DURATION, clone->IsStackLock()),
              std::tuple(1, 1, false));
}

TEST_F(BuffInstanceTest, StacksAndEffectUpRaiseWhatABuffAddsToItsSum) {
    const std::vector buffs = {Cast({.pattern_rsc_id = ATK_UP, .value = 20, .stack = 1, .stack_max = 5}),
                               Cast({.pattern_rsc_id = ATK_DOWN, .value = 300}),
                               Cast({.pattern_rsc_id = SHIELD_BY_DAMAGED, .value = 9})};
    // Three stacks of 20 make 60.
    buffs[0]->PassStack(2);
    // Counts as a percentage of the value: 300 * 1.005 = 301.5.
    buffs[1]->valEffectUp = 0.5f;
    // The shield's sum goes by what is left in the instance, not by the 9 of its row.
    buffs[2]->val = 77;
    EXPECT_EQ(PatternSys::GetPatternValue_Atk(PatternSys::CALL_TYPE::BUFF, nullptr, buffs), 60);
    EXPECT_EQ(PatternSys::GetPatternValue_Atk_Down(PatternSys::CALL_TYPE::BUFF, nullptr, buffs), -301.5f);
    EXPECT_EQ(PatternSys::GetPatternValue_Shield(PatternSys::CALL_TYPE::BUFF, nullptr, buffs), 77);
}

TEST_F(BuffInstanceTest, SomePatternsDependOnTheirHolder) {
    // With a strength of 10, two worn pieces give 2 * 10 = 20, and a tenth of the defence of 950
    // gives 95. An unhurt holder gets nothing for lost hit points. The dodge pattern gives its
    // plain 10 to element 1 and 35 to element 2.
    const struct {
        const PatternSum& sum;
        int32_t pattern, element;
        float expected;
    } cases[] = {
        {PatternSys::GetPatternValue_Atk, ATK_UP_BY_DEFENCE, 0, 9.5f},
        {PatternSys::GetPatternValue_Atk, ATK_UP_BY_EQUIPMENT, 0, 20},
        {PatternSys::GetPatternValue_Atk, ATK_UP_BY_LOSS_HP, 0, 0},
        {PatternSys::GetPatternValue_Def, DEF_UP_BY_ACC_AWAKENDSKILL, 0, 95},
        {PatternSys::GetPatternValue_Def_Down_Mul, ATK_UP_AND_DEF_DOWN, 0, -50},
        {PatternSys::GetPatternValue_Critical_Rate, CRITICAL_RATE_UP_MULTI_N_BY_DEFENCE, 0, 30},
        {PatternSys::GetPatternValue_Dodge_Rate, DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP, 2, 35},
        {PatternSys::GetPatternValue_Dodge_Rate, DODGE_RATE_UP_ADD_WATER_ATTRIBUTE_UP, 1, 10},
        {PatternSys::GetPatternValue_Damage_Block_By_HP_Rate, DAMAGE_BLOCK_BY_HP_RATE_FIRE_ATTRIBUTE_ADD_DAMAGE_BLOCK,
         1, 25},
        {PatternSys::GetPatternValue_Speed_Down, FROSTBITE, 0, -10},
    };
    for (const auto& c : cases) {
        const auto hero = Build::Hero({.attribute = c.element, .atk_lv1 = 1000, .def_lv1 = 950});
        // Two pieces are put on so that the equipment pattern has something to count.
        hero->SetEquipment(Build::Piece(Equipment::EQUIPMENT_TYPE::WEAPON), true);
        hero->SetEquipment(Build::Piece(Equipment::EQUIPMENT_TYPE::ARMOR), true);
        const std::vector buffs = {Cast({.pattern_rsc_id = c.pattern, .value = 10})};
        EXPECT_EQ(c.sum(PatternSys::CALL_TYPE::BUFF, hero.get(), buffs), c.expected) << c.pattern;
    }
}

TEST_F(BuffInstanceTest, AnAccumulatingEffectCountsByItsStackAndDoesNotRunOut) {
    const int32_t skill = Build::AwakenedRow({.apply_value = 5, .apply_pattern = ATK_UP}).awakened_skill_rsc_id;
    const std::vector effects = {AwakenedSkillInstance::CreateInstance(skill),
                                 AwakenedSkillInstance::CreateInstance(skill)};
    // Both effects come from one row and differ only in this type and its count. The plain one
    // adds 5 and this one 3 * 5, together 20.
    effects[1]->valueType = AwakenedSkillInstance::VALUE_TYPE::ACC;
    effects[1]->accValue = 3;
    EXPECT_EQ(PatternSys::GetPatternValue_Atk(PatternSys::CALL_TYPE::AWAKENED_DISH, nullptr, {}, effects), 20);
    // One pass ends the plain effect, while the accumulating one keeps flowing.
    for (const auto& effect : effects) effect->Pass();
    EXPECT_EQ(effects[0]->durationState, AwakenedSkillInstance::DURATION_STATE::FINISH);
    EXPECT_EQ(effects[1]->durationState, AwakenedSkillInstance::DURATION_STATE::FLOW);
}

}  // namespace
}  // namespace gh
