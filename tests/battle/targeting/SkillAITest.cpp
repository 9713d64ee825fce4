#include "battle/targeting/SkillAI.h"

#include "app/Game.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/targeting/SkillExamination.h"
#include "data/schema/GhRSC.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class SkillAITest : public BattleTest {
protected:
    using enum ActivePattern::ACTIVE_SKILL_PATTERN;

    static constexpr int32_t kAllAllies = 1047, kOneDead = 1160, kAllEnemies = 2047;

    static ActiveSkill Ready(int32_t target, int32_t pattern, int32_t cooltime = 3) {
        return SkillOf(target, pattern, 50, cooltime);
    }
    static ActiveSkill Blow(int32_t cooltime = 3) { return Ready(kFrontEnemy, HIT_PERCENT, cooltime); }

    // "1/0" for the first skill of the unit in place 1.
    static std::string Told(const std::optional<SkillAIInfo>& choice) {
        return choice ? Format("{0}/{1}", choice->slot->GetSlotCampBoardIndex(), choice->skill_index) : "nothing";
    }
    static std::string HeroesChoose(bool isFirst = false, bool isStart = false) {
        return Told(SkillAI::Choose(TheBattle().heroSquad, TheBattle().enemySquad, isFirst, isStart));
    }

    void Fell(BattleSquadSlot& slot) {
        slot.KillUnit();
        Settle();
    }
};

TEST_F(SkillAITest, RevivesElseCuresAtHalfHealthElseAttacks) {
    Fight({{.skills = {Blow(), Ready(kAllAllies, CURE_PERCENT), Ready(kOneDead, RESURRECT)}}, {}, {}}, {{}});
    Hero(1).SetHP(501);
    EXPECT_EQ(HeroesChoose(), "0/0");
    Hero(1).SetHP(500);
    EXPECT_EQ(HeroesChoose(), "0/1");
    Fell(Hero(2));
    EXPECT_EQ(HeroesChoose(), "0/2");
    EXPECT_EQ(HeroesChoose(true, true), "0/0");

    GiveBuff(Hero(0), Build::Bane(SkillPatternInfo::SKILL_SEALED));
    EXPECT_EQ(HeroesChoose(), "nothing");
}

TEST_F(SkillAITest, TheChanceOfHelpGrowsWithTheShareThatItHelps) {
    const int32_t cases[][3] = {{0, 4, 5}, {1, 2, 96}, {1, 3, 45}, {2, 3, 178}, {4, 9, 76}, {1, 1, 492}, {0, 0, 0}};
    for (const auto& [helped, of, chance] : cases) EXPECT_EQ(SkillAI::CalProbabilityValue(helped, of), chance);
    EXPECT_GE(SkillAI::CalProbabilityValue(1, 0), 100);
}

TEST_F(SkillAITest, HelpThatLosesItsRollGivesWayOnlyToAReadySkill) {
    Fight({{.skills = {Ready(kAllAllies, ACTIVESKILL_COOLTIME_DOWN)}}, {.skills = {Blow()}}, {.skills = {Blow()}}},
          {{}});
    Hero(1).GetSkillCooltime(0).Go();
    {
        const Rolls rolls{44, 45};
        EXPECT_EQ(HeroesChoose(), "0/0");
        EXPECT_EQ(HeroesChoose(), "2/0");
    }
    GiveBuff(Hero(2), Build::Bane(SkillPatternInfo::SKILL_SEALED));
    const Rolls rolls{45, 0};
    EXPECT_EQ(HeroesChoose(), "0/0");
}

TEST_F(SkillAITest, TheFastestOpensAWaveAndThenTheHighestLevelCasts) {
    ActiveSkill urgent = Blow();
    urgent.init_coolval = 9999;
    Fight({{.skills = {urgent}}, {.skills = {Blow()}}, {.speed = 120, .skills = {Blow()}}},
          {{.speed = 120, .skills = {Blow()}}, {.skills = {Blow(), urgent}}});
    EXPECT_EQ(HeroesChoose(true, true), "2/0");
    EXPECT_EQ(Told(SkillAI::Choose(TheBattle().enemySquad, TheBattle().heroSquad, true, true)), "1/1");
    EXPECT_EQ(Told(SkillAI::ChooseFirstSkillByAwakendSkill(Enemy(1))), "1/1");

    Hero(0).Unit()->lv = 30;
    Hero(1).Unit()->lv = 35;
    Hero(2).Unit()->lv = 29;
    const Rolls rolls{0, 9};
    EXPECT_EQ(HeroesChoose(), "1/0");
    EXPECT_EQ(HeroesChoose(), "0/0");
}

TEST_F(SkillAITest, WithNothingReadyItWaitsForTheFirstSkillOfAnyUse) {
    Fight({{.skills = {Ready(kOneDead, RESURRECT, 1), Blow(2), Ready(kAllAllies, CURE_PERCENT, 2), Blow(3)}}}, {{}});
    for (SkillCoolTime& time : Hero(0).CoolTimes()) time.Go();
    EXPECT_EQ(HeroesChoose(), "0/1");
    Hero(0).SetHP(100);
    EXPECT_EQ(HeroesChoose(), "0/2");
}

// A summon aims at places and reaches nobody, so the test of a cooling skill turns it down.
TEST_F(SkillAITest, ASummonGoesFirstWhenReadyButIsNotWaitedFor) {
    constexpr int32_t kSummonSkill = 162;
    Fight({{.skills = {Blow(9)}, .row = {.active_skill_id_list = {kSummonSkill}}}}, {{}});
    Hero(0).InitSkillCooltime();
    EXPECT_EQ(HeroesChoose(), "0/0");
    Hero(0).GetSkillCooltime(0).ExtendCoolTime(1);
    Hero(0).GetSkillCooltime(1).Go();
    EXPECT_EQ(HeroesChoose(), "0/1");
}

TEST_F(SkillAITest, ASkillIsJudgedByItsEnhancedReach) {
    constexpr int32_t kItself = 1050;
    Fight({{.skills = {Ready(kItself, CURE_PERCENT), Blow()}}, {}}, {{}});
    const int32_t cure = Hero(0).SkillAt(0).active_skill_rsc_id;
    Game::RSC().enhanced_active_skill->dic.Set(cure,
                                               {.active_skill_rsc_id = cure, .skill_order = 1, .target1 = kAllAllies});
    Hero(1).SetHP(100);
    EXPECT_EQ(HeroesChoose(), "0/1");
    Hero(0).Unit()->SetExtra_Skill1_Rate(1);
    EXPECT_EQ(HeroesChoose(), "0/0");
}

TEST_F(SkillAITest, AHandPickedCureAtFullHealthIsRefusedWithItsMessage) {
    Fight({{.skills = {Ready(kAllAllies, CURE_PERCENT)}}}, {{}});
    EXPECT_FALSE(TheBattle().ATB.choice.SelectHeroSkill(&Hero(0), 0, true));
    EXPECT_EQ(ToastText(), "Nobody within reach needs healing.");
    Hero(0).SetHP(999);
    EXPECT_TRUE(TheBattle().ATB.choice.SelectHeroSkill(&Hero(0), 0, true));
}

TEST_F(SkillAITest, SkillsAreRefusedUntilTheyHaveSomethingToWorkOn) {
    Fight({{.skills = {Blow()}}, {}, {}}, {{}});
    Game::RSC().summon->tDic.Set(1, {{.summon_number = 1, .positions = {3}}});
    Game::RSC().summon->tDic.Set(2, {{.summon_number = 1, .positions = {0}}});
    const auto examine = [](int32_t target, int32_t pattern, int32_t id = 1) {
        ActiveSkill skill = SkillOf(target, pattern, 50);
        skill.active_skill_rsc_id = id;
        skill.buff1_rsc_id = 204;
        return static_cast<int>(SkillExamination::Examine(Hero(0), skill));
    };
    const struct {
        int32_t target, pattern;
        int refusal;
    } cases[] = {
        {kAllEnemies, 398000, 1}, {kAllEnemies, 3898000, 1}, {kAllAllies, 3899001, 1},  {2157, HIT_PERCENT, 1},
        {kAllAllies, 203100, 2},  {kAllAllies, 399000, 3},   {kAllEnemies, 2398000, 3}, {kOneDead, 603103, 5},
        {kOneDead, 603105, 5},    {5000, 9700000, 6},        {5000, 9700001, 6},        {kAllEnemies, 503701, 7},
        {kAllEnemies, 603104, 7}, {kAllEnemies, 2218401, 9}, {kAllAllies, 3898002, 10},
    };
    for (const auto& [target, pattern, refusal] : cases) EXPECT_EQ(examine(target, pattern), refusal) << pattern;
    EXPECT_EQ(examine(5000, SUMMON, 2), 0);

    Fell(Hero(2));
    ASSERT_TRUE(RunUntil([] { return Hero(2).STATUS() == BattleSquadSlot::STATUS_TYPE::DIED; }, 10));
    for (const int32_t buff : {101, 204}) GiveBuff(Enemy(0), buff);
    for (const int32_t buff : {201, Build::Boon(SkillPatternInfo::DIVERSITY)}) GiveBuff(Hero(0), buff);
    Hero(0).SetHP(500);
    Hero(0).GetSkillCooltime(0).Go();
    for (const auto& [target, pattern, refusal] : cases) EXPECT_EQ(examine(target, pattern), 0) << pattern;

    EXPECT_EQ(examine(kAllAllies, BUFF_APPLY_HP_RATE_OVER_N), 0);
    Hero(0).SetHP(499);
    EXPECT_EQ(examine(kAllAllies, BUFF_APPLY_HP_RATE_OVER_N), 8);
}

}  // namespace
}  // namespace gh
