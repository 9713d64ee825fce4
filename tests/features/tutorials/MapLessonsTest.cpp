// The lessons on the world map: its rewards, the party for the third stage, the hard mode, and the dungeons' endings.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Control.h"
#include "features/parties/PartyDB.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/screens/UIStageList.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

using enum TutorialType;
using enum EXPLAIN_STATE;

class MapLessonsTest : public LessonTest {
protected:
    MapLessonsTest() : LessonTest("novice") {}

    // With two heroes in the party, and the two who are to join them.
    void LogInWithNewHeroes() {
        ChangePlayer([](StandIn::Player& player) {
            player.parties.at(1).members = {0, 0, 0, 0, 101, 0, 0, 102, 0};
            constexpr int32_t kFixedHero = 40, kLegend = 1171446, kFromPack = 5;
            for (const int32_t hero : {kLegend, kFromPack}) player.Grant({StandIn::GoodsType{kFixedHero}, 1, hero});
        });
        LogInWithout({DungeonClearReward, PartyManagement});
    }
};

// Tapped once the arrow points to the map, it ends both lessons for good.
TEST_F(MapLessonsTest, TheSkipButtonEndsTheWayToTheThirdStage) {
    LogInWithNewHeroes();
    EnterVillage();
    TapPointer();
    ReadPage(DUNGEON_CLEAR_REWARD_1);
    Tap("TutorialSkipButton/Button");
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(PartyManagement); }));
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(DungeonClearReward));
    RunFor(1);
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << ScreenText();
    ExpectSameAfterLogin();
}

// That closes the party's screen, and the lesson waits until it is open again.
TEST_F(MapLessonsTest, APartyThatTheServerRefusesIsMadeAgain) {
    LogInWithNewHeroes();
    ChangePlayer(
        [](StandIn::Player& player) { player.cleared_tutorials.push_back(static_cast<int32_t>(DungeonClearReward)); });
    EnterVillage();
    server.FailNext("QFReqPartyListSetting", 7777);
    EXPECT_EQ(Follow([] { return !CanTap("OK"); }), Pages{TUTO_PARTY_MANAGEMENT_1});
    Tap("OK");
    RunFor(4);
    EXPECT_EQ(TopPopup(), WorldMapUIPopupState::kId);
    UIDungeon::Of(DUNGEON_CATEGORY::NORMAL)->Select();
    RunFor(1);
    UIDungeon::StageList()->SelectStageAt(2);
    EXPECT_EQ(Follow(), (Pages{TUTO_PARTY_MANAGEMENT_1, TUTO_PARTY_MANAGEMENT_2}));
    EXPECT_EQ(PartyDB::Instance().partySet.CurParty().MemberCount(), 4);
    ExpectSameAfterLogin();
}

// It leads through the village, which a result can't show.
TEST_F(MapLessonsTest, WhoFightsBeforeTheLessonIsOverIsLedOnInTheVillage) {
    LogInWithNewHeroes();
    StartStage(101);
    WinByForce();
    ShowWholeResult();
    Tap("Village");
    AwaitVillage();
    TapPointer();
    ReadPage(DUNGEON_CLEAR_REWARD_1);
}

// Somebody who has neither would wait for them for ever.
TEST_F(MapLessonsTest, APartyWithoutNewHeroesIsLeftAlone) {
    LogInWithout({PartyManagement});
    EnterVillage();
    TapPointer();
    TapPointer();
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(PartyManagement); })) << ScreenText();
    EXPECT_EQ(TopPopup(), PartySelectUIPopupState::kId);
    EXPECT_FALSE(TutorialManager::IsTutorialPlaying() || GameUI::IsTutorialLock());
}

TEST_F(MapLessonsTest, TheRewardsLeadToTheThirdStageWhereTheNewHeroesJoinTheParty) {
    LogInWithNewHeroes();
    EnterVillage();
    TapPointer();
    ReadPage(DUNGEON_CLEAR_REWARD_1);
    TapPointer();
    ReadPage(DUNGEON_CLEAR_REWARD_2);
    TapPointer();
    ReadPage(TUTO_PARTY_MANAGEMENT_1);
    TapPointer();
    TapPointer();
    Step(2);
    PressBackKey();  // The lesson goes on.
    ReadPage(TUTO_PARTY_MANAGEMENT_2);

    const Party& party = PartyDB::Instance().partySet.CurParty();
    EXPECT_EQ(party.MemberCount(), 4);
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(PartyManagement); }));
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(DungeonClearReward));
    EXPECT_FALSE(TutorialManager::IsTutorialPlaying());
    ExpectSameAfterLogin();
}

// --- For those who know the story

class StoryLessonsTest : public LessonTest {};

TEST_F(StoryLessonsTest, TheIconOfTheHardModeSwitchesTheMapToIt) {
    LogInWithout({HardMode});
    EnterVillage();
    Tap("HardModeTutorialIcon/Button");
    ReadPage(TUTO_HARD_HELL_MODE);
    ReadPage(TUTO_HARD_HELL_MODE_COMPLETED);
    TapPointer();
    TapPointer();
    const auto& map = Game::Popup<WorldMapUIPopupState>();
    EXPECT_TRUE(RunUntil([&] { return map.currentDifficult == DungeonDifficult::Hard; })) << ScreenText();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(HardMode) && !TutorialManager::CurrentQuest());
    ExpectSameAfterLogin();
}

// The village's icon opens a screen over the map on which the arrow is to point.
TEST_F(StoryLessonsTest, AnArrowOnTheMapWaitsUntilWhateverHasOpenedOverItIsClosed) {
    LogInWithout({RuneDungeon, RuneParty});
    EnterVillage();
    Tap("SecretDungeonIcon/Button");
    RunFor(5);
    EXPECT_NE(TopPopup(), Game::DUNGEON_GUIDE_POPUP) << ScreenText();
    while (!Game::Popup<WorldMapUIPopupState>().IsTop()) Game::PopSubGameState();
    TapPointer();
    ReadPage(RUNE_DUNGEON_MENU_1);
}

TEST_F(StoryLessonsTest, AnArrowHoldsThePlayerOnlyWhileItsTargetIsThere) {
    LogInWithout({});
    EnterVillage();
    GameObject& target = GameObject::FindInScenes("VillageHUD")->Get("MainHUD/MainMenuUIGroup/Group/02Hero Button");
    void (*const ways[])(GameObject&) = {[](GameObject& button) { button.localPosition.y = -1000; },
                                         [](GameObject& button) { button.SetActive(false); }};
    for (const auto leave : ways) {
        const Vector3 place = target.localPosition;
        DungeonGuidePopupState::TargetClickGuide(&target, 0, 0, DungeonGuidePopupState::IndicatorType::Arrow);
        Step();
        Tap("AnywhereButton");
        EXPECT_EQ(TopPopup(), DungeonGuidePopupState::kId);
        leave(target);
        Tap("AnywhereButton");
        EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
        target.localPosition = place;
    }
}

TEST_F(StoryLessonsTest, TheSecondDungeonTeachesAutomaticPlay) {
    LogInWithout({DungeonEvent2_1, AutoBattle});
    Battle::AutoBattleStart = AutoStartState::None;
    StartStage(201);
    const auto isClosed = [] { return TheBattle().hud.oFF->GetComponent<Control>()->refusal != nullptr; };
    EXPECT_TRUE(isClosed());
    ReadPage(DUNGEON_EVENT_2_OPEN_1);
    ReadPage(TUTO_AUTO_BATTLE_1);
    EXPECT_FALSE(isClosed());
    ReadPage(TUTO_AUTO_BATTLE_2);
    TapPointer();
    EXPECT_TRUE(RunUntil([] { return Battle::AutoBattleStart == AutoStartState::SkillAuto; })) << ScreenText();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(AutoBattle) && !TutorialManager::IsTutorialPlaying());
    WinByForce();
}

// Whoever has been told of the hard mode, and has not gone there yet, is not led there by it.
TEST_F(StoryLessonsTest, TheFirstBonusMonsterIsExplainedAndTheFightGoesOn) {
    LogInWithout({BonusMonster, HardMode});
    StartStage(101);
    WinByForce();
    TheBattle().GoToResultState();
    ASSERT_TRUE(RunUntil([] { return CanTap("Button/Button_Input"); }, 30)) << ScreenText();
    Tap("Button/Button_Input");
    EXPECT_TRUE(TutorialManager::IsExistQuest(HardMode));

    StartStage(101);
    BattleEnemyUnitInfo& monster = *Game::BEnemy().front().battleEnemyUnitInfoList.front();
    monster.bonus_type = BattleEnemyUnitInfo::Bonus_Type::BONUS_MOB;
    monster.bonus_num = 5;
    Battle::AutoBattleStart = AutoStartState::FullAuto;
    ReadPage(TUTO_BONUS_MONSTER);
    EXPECT_TRUE(RunUntil([] { return TheBattle().state == BATTLE_STATE::FIGHTING; })) << ScreenText();
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(BonusMonster));
    EXPECT_TRUE(TutorialManager::IsAhead(HardMode) && TutorialManager::IsExistQuest(HardMode));
}

// Its last wave begins with pages of its own.
TEST_F(StoryLessonsTest, TheLastStageOfADungeonTellsItsEndingOverTheResult) {
    LogInWithout({DungeonEvent4_2});
    StartStage(406);
    PlayByItself();
    for (const int32_t wave : {1, 2}) {
        ASSERT_TRUE(
            RunUntil([=] { return TheBattle().wave_num == wave && TheBattle().state == BATTLE_STATE::FIGHTING; }));
        TheBattle().enemySquad.KillUnitAll();
    }
    for (const EXPLAIN_STATE page :
         {DUNGEON_EVENT_4_LAST_1, DUNGEON_EVENT_4_LAST_2, DUNGEON_EVENT_4_LAST_3, DUNGEON_EVENT_4_LAST_4})
        ReadPage(page);
    WinByForce();
    TheBattle().GoToResultState();
    ReadPage(DUNGEON_EVENT_4_CLEAR_1);
    ReadPage(DUNGEON_EVENT_4_CLEAR_2);
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(DungeonEvent4_2); }));
    EXPECT_FALSE(TutorialManager::CurrentStoryProcess());
}

TEST_F(StoryLessonsTest, EveryEndingIsToldWhole) {
    constexpr struct {
        TutorialType ending;
        EXPLAIN_STATE first, last;
    } cases[] = {{DungeonEvent1_2, DUNGEON_EVENT_1_CLEAR_1, DUNGEON_EVENT_1_CLEAR_9},
                 {DungeonEvent2_2, DUNGEON_EVENT_2_CLEAR_1, DUNGEON_EVENT_2_CLEAR_5},
                 {DungeonEvent3_2, DUNGEON_EVENT_3_CLEAR_1, DUNGEON_EVENT_3_CLEAR_3},
                 {DungeonEvent4_2, DUNGEON_EVENT_4_CLEAR_1, DUNGEON_EVENT_4_CLEAR_2},
                 {DungeonEvent5_2, DUNGEON_EVENT_5_CLEAR_1, DUNGEON_EVENT_5_CLEAR_5},
                 {DungeonEvent6_2, DUNGEON_EVENT_6_CLEAR_1, DUNGEON_EVENT_6_CLEAR_4},
                 {DungeonEvent7_2, DUNGEON_EVENT_7_CLEAR_1, DUNGEON_EVENT_7_CLEAR_4}};
    LogInWithout({DungeonEvent1_2, DungeonEvent2_2, DungeonEvent3_2, DungeonEvent4_2, DungeonEvent5_2, DungeonEvent6_2,
                  DungeonEvent7_2});
    EnterVillage();
    for (const auto& [ending, first, last] : cases) {
        TutorialManager::StartTutorial(ending);
        TutorialManager::CurrentStoryProcess()->Process(-1);
        for (int page = static_cast<int>(first); page <= static_cast<int>(last); ++page) ReadPage(EXPLAIN_STATE{page});
        EXPECT_TRUE(RunUntil([&] { return TutorialManager::IsTutorialCleared(ending); }));
        EXPECT_FALSE(TutorialManager::CurrentStoryProcess());
    }
}

}  // namespace
}  // namespace gh
