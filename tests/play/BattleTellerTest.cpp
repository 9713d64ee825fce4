#include "play/BattleTeller.h"

#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/result/BattleResult.h"
#include "battle/skills/SkillPatternInfo.h"
#include "data/RowTexts.h"
#include "engine/scene/Frame.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class BattleTellerTest : public BattleTest {
protected:
    BattleTellerTest() {
        FillRowTexts(Game::RSC(), "ENG");
        AddFrameHook(FramePhase::End, [listening = std::weak_ptr(teller)] {
            if (const auto alive = listening.lock()) alive->Look();
        });
    }

    static Fighter Named(const char* name, Fighter fighter) {
        fighter.row.field_name = name;
        return fighter;
    }

    std::vector<std::string> told;
    const std::shared_ptr<BattleTeller> teller =
        std::make_shared<BattleTeller>([this](std::string_view line) { told.emplace_back(line); });
};

TEST_F(BattleTellerTest, TellsWhoDidWhatToWhomAndWhoFellByWhomOrWhat) {
    ActiveSkill slash = SkillOf(kFrontEnemy, kPlainHit, 200);
    slash.field_name = "Slash";
    Fight({Named("Corsa", {.atk = 600, .skills = {slash}}), Named("Odile", {.hp = 50}), Named("Burr", {.hp = 50})},
          {Named("Corsa", {.hp = 1700}), Named("Wolf", {}), Named("Wolf", {.atk = 1500})});
    Cast(Hero(0));
    Attack(Enemy(1));
    GiveBuff(Hero(2), Build::Bane(SkillPatternInfo::BURN, 3, 200), &Enemy(2));
    Turn(Hero(2));
    Attack(Enemy(2));
    RunTo(BATTLE_STATE::LOSE);

    EXPECT_THAT(
        told,
        testing::ElementsAre(
            "  Your Corsa uses Slash: Corsa -1,200", "  Wolf attacks: your Odile -50 (falls)",
            "  Your Burr -50 (burn, falls)", "  Wolf 2 attacks: your Corsa -1,000 (falls)",
            "The battle is lost. You lost your Odile to Wolf; your Corsa to Wolf 2; your Burr to Wolf 2's burn."));
}

TEST_F(BattleTellerTest, AsksForNothingElseBeforeTheChosenSkillIsUsed) {
    const std::vector skills{SkillOf(kFrontEnemy, kPlainHit, 200, 3), SkillOf(kFrontEnemy, kPlainHit, 300, 4)};
    Fight({Named("Corsa", {.skills = skills}), Named("Odile", {.speed = 90, .skills = skills})},
          {Named("Wolf", {.hp = 1'000'000, .atk = 0})});
    TheBattle().ATB.choice.GetGlobalCoolTime(TheBattle().heroSquad).Init(5, 1);  // Others strike meanwhile.
    TheBattle().SetState(BATTLE_STATE::FIGHTING);
    for (int choice = 0; choice < 40; ++choice) {
        ASSERT_TRUE(RunUntil([this] { return teller->Asks(); }, 60));
        if (choice > 0) EXPECT_THAT(told, testing::Contains(testing::HasSubstr("uses"))) << choice;
        int skill = choice % 4;
        while (Hero(skill / 2).GetSkillCooltime(skill % 2).IsFlowing()) skill = (skill + 1) % 4;
        TheBattle().ATB.choice.SelectHeroSkill(&Hero(skill / 2), skill % 2, true);
        told.clear();
    }
}

TEST_F(BattleTellerTest, TellsAnAnswerByItself) {
    Fight({Named("Corsa", {.hp = 30})}, {Named("Wolf", {})});
    GiveBuff(Enemy(0), Build::Boon(SkillPatternInfo::REFLECT_FINAL_DAMAGE, 3, 100));
    Attack(Hero(0));
    RunTo(BATTLE_STATE::LOSE);

    EXPECT_THAT(
        told, testing::ElementsAre("  Your Corsa attacks: Wolf -100", "  Wolf answers: your Corsa -30 (reflect, falls)",
                                   "The battle is lost. You lost your Corsa to Wolf."));
}

TEST_F(BattleTellerTest, TellsTogetherOnFullAutoWhoStrikesTheSameOne) {
    Begin({Named("Corsa", {.hp = 150, .speed = 1})}, {{Named("Wolf", {}), Named("Wolf", {})}});
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    RunTo(BATTLE_STATE::LOSE);

    EXPECT_THAT(told, testing::ElementsAre("The Mill Road, against Wolf, Wolf 2",
                                           "  Wolf, Wolf 2 attack: your Corsa -150 (falls)",
                                           "The battle is lost. You lost your Corsa to Wolf 2."));
}

TEST_F(BattleTellerTest, TellsWhatHasFelledAHeroAndThatOneRoseAtOnce) {
    Fight({Named("Corsa", {}), Named("Burr", {.hp = 50}), Named("Odile", {})}, {Named("Wolf", {})});
    GiveBuff(Hero(0), Build::Boon(SkillPatternInfo::REGEN, 3, 10), &Hero(2));
    GiveBuff(Hero(0), Build::Bane(SkillPatternInfo::DEATH_SENTENCE, 1, 100), &Enemy(0));
    GiveBuff(Hero(1), Build::Boon(SkillPatternInfo::REGEN_AND_IF_DIE_HALF_REVIVE));
    Turn(Hero(0));
    Turn(Enemy(0));
    Turn(Hero(2));
    Turn(Hero(2));
    Attack(Hero(2));

    EXPECT_THAT(told, testing::Contains("  Wolf attacks: your Burr (falls, revived)"));
}

TEST_F(BattleTellerTest, TellsThatTheTurnsAreOver) {
    category = DUNGEON_CATEGORY::VIRTUAL_GUILD;
    Begin({Named("Corsa", {.hp = 100'000})}, {{Named("Wolf", {.hp = 100'000})}});
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    TheBattle().global_turn_limit_per_wave = 2;
    RunTo(BATTLE_STATE::LOSE);

    EXPECT_EQ(told.back(), "The round is lost, as its turns are over. You lost nobody.");
}

}  // namespace
}  // namespace gh
