// Rules that are each sound alone, and that the random battles have found at odds with each other.

#include "battle/presentation/ZORCharAnimation.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "engine/controls/SpriteText.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

class OddMeetingsTest : public BattleTest {
protected:
    static constexpr int32_t kSummonSprig = 162;

    static BattleSquadSlot& Creature() { return *TheBattle().heroSquad.GetSlot(Hero(0).summonedIDs.at(0).nID); }
};

TEST_F(OddMeetingsTest, ACreatureThatActsWhileItEntersIsThereAllTheSame) {
    Fight({{.row = {.active_skill_id_list = {kSummonSprig}}}}, {{}});
    Cast(Hero(0));
    Creature().SetSTATUS(BattleSquadSlot::STATUS_TYPE::SUMMONNING);
    Creature().actor.SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_SUMMON);
    Creature().GetSkillDamaged(false);
    EXPECT_EQ(Creature().STATUS(), BattleSquadSlot::STATUS_TYPE::ALIVE);
}

TEST_F(OddMeetingsTest, TheSoulOfASummonDoesNotHoldUpTheNextWave) {
    category = DUNGEON_CATEGORY::ADVANCE;
    Begin({{.atk = 5000, .row = {.active_skill_id_list = {kSummonSprig}}}}, {{{.speed = 1}}, {{}}});
    SkipToStandby();
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    TheBattle().SetState(BATTLE_STATE::TUTORIAL_SKILLCAST);
    Cast(Hero(0));
    RunFor(2);
    Creature().KillUnit();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 60);
    EXPECT_EQ(TheBattle().wave_num, 2);
}

TEST_F(OddMeetingsTest, ASummonThatFallsBeforeItsSummonerLeavesASoulForBoth) {
    category = DUNGEON_CATEGORY::ADVANCE;
    Begin({{.speed = 1}}, {{{.row = {.active_skill_id_list = {kSummonSprig}}}}, {{}}});
    SkipToStandby();
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    TheBattle().SetState(BATTLE_STATE::TUTORIAL_SKILLCAST);
    Cast(Enemy(0));
    RunFor(2);
    TheBattle().enemySquad.GetSlot(Enemy(0).summonedIDs.at(0).nID)->KillUnit();
    RunFor(2);
    Enemy(0).KillUnit();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 60);
    EXPECT_EQ(TheBattle().wave_num, 2);
}

TEST_F(OddMeetingsTest, ARaidsSixthEnemyDoesNotCountOnTheButtonThatItHadInTheLastWave) {
    category = DUNGEON_CATEGORY::WORLD_RAID;
    const Fighter caster{.place = 8, .skills = {SkillOf(kFrontEnemy, kPlainHit, 100)}};
    Begin({{}}, {{caster}, {{}, {}, {}, {}, {}, caster}});
    SkipToStandby();
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    TheBattle().EndRaidWave();  // It still stands.
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 60);
    Enemy(8).GetSkillCooltime(0).Go();
    const GameObject& first = *TheBattle().ATB.enemyPanel.GetSkillIconFrameTrans(Enemy(0), 0);
    EXPECT_EQ(first.Get<SpriteText>("SkillTurn").PlainText(), "");
}

TEST_F(OddMeetingsTest, AConfusedUnitsEffectOverAnAreaPlaysOnItsTarget) {
    constexpr int32_t kConfusion = 210, kRainOfEmbers = 14;
    ActiveSkill rain = SkillOf(2047, kPlainHit, 100);
    rain.effect_rsc_id = kRainOfEmbers;
    Fight({{.skills = {rain}}}, {{}});
    GiveBuff(Hero(0), kConfusion);
    EXPECT_THAT(Cast(Hero(0)), testing::Contains(testing::EndsWith(" -100")));
}

TEST_F(OddMeetingsTest, HitPointsAreNotSetAboveTheirMaximum) {
    Fight({{.hp = 200, .skills = {SkillOf(1050, ActivePattern::HP_STATIC_X_AND_UNSPELL_AND_BUFF, 300)}}}, {{}});
    Cast(Hero(0));
    EXPECT_EQ(Hero(0).HP(), 200);
}

TEST_F(OddMeetingsTest, AnAnswerThatRepeatsDoesNotRepeatTheSkillThatItAnswers) {
    const AwakenedSkill answer{.check_timing = static_cast<int32_t>(AwakenedSkillSys::ApplyTiming::DEFENCE_AFTER),
                               .apply_target = kFrontEnemy,
                               .apply_value = 100,
                               .apply_pattern = ActivePattern::HIT_PERCENT_REPEAT_100};
    Fight({{.skills = {SkillOf(kFrontEnemy, kPlainHit, 200)}}}, {{.awakened = {answer}}});
    EXPECT_EQ(Cast(Hero(0)), Events({"H0 casts 0", "E0 -200", "H0 -100"}));
}

}  // namespace
}  // namespace gh
