// The prologue's fight, in which only what is pointed at answers.

#include <gmock/gmock.h>

#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "features/tutorials/TutorialManager.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

using enum TutorialType;
using enum EXPLAIN_STATE;

class BossFightTest : public LessonTest {
protected:
    BossFightTest() : LessonTest("new") { LogInAsNew({Prologue}); }
};

TEST_F(BossFightTest, TheSkillsHurtTheBossUntilItStrikesBackAndTheHeroesAreCarriedAway) {
    Enter(Game::TUTORIAL_BATTLE_START_STATE);
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::BATTLE_STATE; }));
    ReadPage(MAX_LEVEL_TUTO_1);
    ReadPage(MAX_LEVEL_TUTO_2);
    ReadPage(MAX_LEVEL_TUTO_3);
    ReadPage(MAX_LEVEL_TUTO_4);
    constexpr std::string_view kPortraits = "Battle/BattleHUD/TutorialBoss/BattleUIGroup_T_L/BattleUI_L/BossPhoto";
    for (const GameObject* portrait : GameObject::FindInScenes(kPortraits)->Children())
        EXPECT_EQ(portrait->ActiveSelf(), portrait->name == "20102") << portrait->name;
    const BattleSquadSlot* boss = TheBattle().enemySquad.GetSlotByOrder(3);
    ASSERT_TRUE(boss);
    for (const EXPLAIN_STATE next : {MAX_LEVEL_TUTO_5, MAX_LEVEL_TUTO_6, MAX_LEVEL_TUTO_7}) {
        const int32_t before = boss->HP();
        EXPECT_FALSE(TheBattle().heroSquad.CheckCooltimeFlowing()) << "It would show the turns that it takes.";
        TapPointer();
        ReadPage(next);
        EXPECT_LT(boss->HP(), before - boss->MAX_HP() / 100) << "It must feel that.";
    }
    ReadPage(MAX_LEVEL_TUTO_8);
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(MaxLevelBattle));
    for (const EXPLAIN_STATE page : {MAX_LEVEL_TUTO_9, MAX_LEVEL_TUTO_10, MAX_LEVEL_TUTO_11}) ReadPage(page);

    ASSERT_TRUE(RunUntil([] { return BattleInfo::CurrentStage && BattleInfo::CurrentStage->stage_id == 101; }, 30));
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(AfterMaxLevelBattle));
    EXPECT_TRUE(TutorialManager::PlayingProcess(First_Clear));
    ReadPage(TUTO_DUNGEON_1_1_1);
}

// The server has recorded a part of it already.
TEST_F(BossFightTest, WhoEndsTheGameInTheMiddleBeginsThisFightAnew) {
    LogInAsNew({Prologue, BeforeMaxLevelBattle, MaxLevelBattle});
    Enter(Game::TUTORIAL_BATTLE_START_STATE);
    for (const EXPLAIN_STATE page : {MAX_LEVEL_TUTO_1, MAX_LEVEL_TUTO_2, MAX_LEVEL_TUTO_3, MAX_LEVEL_TUTO_4})
        ReadPage(page);
    TapPointer();
    ReadPage(MAX_LEVEL_TUTO_5);
}

}  // namespace
}  // namespace gh
