// The lessons in the hero hall, at the artifacts and at the card maker.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/cards/screens/CardMakerPopupState.h"
#include "features/growth/GrowthSubTab.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "player/UserStat.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

using enum TutorialType;
using enum EXPLAIN_STATE;

class HeroLessonsTest : public LessonTest {
protected:
    // In a battle, whose result then stands below.
    void WinThatLevel() {
        ChangePlayer([](StandIn::Player& player) { --player.exp; });
        StartStage(101);
        WinByForce();
        TheBattle().GoToResultState();
        ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::LEVEL_UP_POPUP_STATE; }, 30));
        RunFor(3);
        Finger::TapAt(Screen::Size() / 2);
    }
    static void OpenRunes() {
        EnterVillage();
        HeroPubUIPopupState::top_tab_index = static_cast<int32_t>(HeroPubUIPopupState::TAB_PANEL_TYPE::HERO_PANEL);
        HeroPubUIPopupState::sub_tab_index = static_cast<int32_t>(HeroManageTabPanel::SUB_TAB_PANEL_TYPE::RUNE_PANEL);
        Game::PushSubGameState(HeroPubUIPopupState::kId);
        ReadPage(RUNESTONE_MENU_1);
    }
};

TEST_F(HeroLessonsTest, TwoGivenHeroesAreMixedForGoodOnce) {
    LogInWithout({UnitMixRandomTarget, UnitMixRandomMaterial, UnitMixRandomCost, UnitMixRandom});
    EnterVillage();
    const int32_t before = UnitManager::UnitCount(UserStat::MyStat().Userid);
    TapPointer();
    ReadPage(TUTO_UNIT_MIX_RANDOM_2);
    for (int heroes = 0; heroes < 2; ++heroes) TapPointer();
    TapPointer();
    ReadPage(TUTO_UNIT_MIX_RANDOM_COMPLETED);
    EXPECT_TRUE(RunUntil([] { return !TutorialManager::IsTutorialPlaying(); }));
    EXPECT_EQ(UnitManager::UnitCount(UserStat::MyStat().Userid), before + 1);
    ExpectSameAfterLogin();
}

// The lesson has been recorded by then.
TEST_F(HeroLessonsTest, ARefusedMixEndsTheLesson) {
    LogInWithout({UnitMixRandomTarget, UnitMixRandomMaterial, UnitMixRandomCost, UnitMixRandom});
    EnterVillage();
    server.FailNext("QFReqUnitEvolution", 7777);
    EXPECT_EQ(Follow([] { return !CanTap("OK"); }), Pages{TUTO_UNIT_MIX_RANDOM_2});
    Tap("OK");
    RunFor(1);
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << ScreenText();
    EXPECT_FALSE(TutorialManager::IsTutorialPlaying());
}

TEST_F(HeroLessonsTest, ALevelReachedInABattleLeadsFromItsResultIntoTheHall) {
    LogInWithout({UnitMixRandomTarget, UnitMixRandomMaterial, UnitMixRandomCost, UnitMixRandom});
    WinThatLevel();
    ReadPage(TUTO_UNIT_MIX_RANDOM_1);
    TapPointer();
    AwaitVillage();
    ReadPage(TUTO_UNIT_MIX_RANDOM_2);
    TapPointer();
}

// The next battle closes what the result has begun to tell.
TEST_F(HeroLessonsTest, WhoFightsOnInsteadIsTaughtInTheVillage) {
    const std::pair<std::vector<TutorialType>, EXPLAIN_STATE> kLessons[] = {
        {{UnitMixRandomTarget, UnitMixRandomMaterial, UnitMixRandomCost, UnitMixRandom}, TUTO_UNIT_MIX_RANDOM_2},
        {{JewelDungeon}, TUTO_JEWEL_DUNGEON_MENU}};
    for (const auto& [lesson, page] : kLessons) {
        LogInWithout(lesson);
        WinThatLevel();
        ASSERT_TRUE(RunUntil([] { return TutorialManager::IsTutorialPlaying(); }));
        RunFor(1);
        StartStage(101);
        TheBattle().BattleEnd();
        AwaitVillage();
        EXPECT_THAT(Follow(), testing::Contains(page));
        EXPECT_TRUE(TutorialManager::IsTutorialCleared(lesson.back()));
    }
}

// After a restart it begins again, with the rune that it has given.
TEST_F(HeroLessonsTest, TheTabForRunesGivesTheFirstOneAndExplainsIt) {
    LogInWithout({RuneReward, Rune});
    server.SetDelay(1);
    OpenRunes();
    TapPointer();
    server.WorkAsUsual();
    Restart();
    OpenRunes();
    TapPointer();
    ReadPage(RUNESTONE_MENU_2);
    ReadPage(RUNESTONE_MENU_3);
    ReadPage(RUNESTONE_MENU_4);
    TapPointer();
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(Rune); }));
    EXPECT_FALSE(TutorialManager::CurrentQuest());
    ExpectSameAfterLogin();
}

TEST_F(HeroLessonsTest, ARuneThatAHeroWearsIsNotExplained) {
    LogInWithout({RuneReward, Rune});
    OpenRunes();
    ChangePlayer([](StandIn::Player& player) { player.heroes.front().rune1 = player.runes.back().id; });
    OpenRunes();
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(Rune); }));
    EXPECT_FALSE(TutorialManager::CurrentQuest() || GameUI::IsTutorialLock());
}

TEST_F(HeroLessonsTest, TheCardMakerExplainsWhatHeAsksFor) {
    LogInWithout({Card});
    EnterVillage();
    Tap("CardTutorialIcon/Button");
    ReadPage(TUTO_CARD_MAKER_1);
    TapPointer();
    ReadPage(TUTO_CARD_MAKER_2);
    TapPointer();
    ReadPage(TUTO_CARD_MAKER_3);
    TapPointer();
    ReadPage(TUTO_CARD_MAKER_4);
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(Card); }));
    EXPECT_EQ(TopPopup(), CardMakerPopupState::kId);
    EXPECT_FALSE(TutorialManager::CurrentQuest());
}

TEST_F(HeroLessonsTest, ANewFeatureIsAnnouncedOverTheResultThatHasOpenedIt) {
    LogInWithout({Artifact});
    WinThatLevel();
    ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::TUTORIAL_OPEN_DISPLAY_POPUP_STATE; }, 30)) << ScreenText();
    ASSERT_TRUE(RunUntil([] { return CanTap("Button/Button_Input"); }));
    TakePicture();
    Tap("Button/Button_Input");
    EXPECT_TRUE(RunUntil([] { return CanTap("Button_NextStage"); })) << ScreenText();
    EXPECT_TRUE(TutorialManager::IsExistQuest(Artifact));
}

TEST_F(HeroLessonsTest, TheArtifactsExplainThemselvesFromTheirIcon) {
    LogInWithout({Artifact});
    EnterVillage();
    Tap("ArtifactTutorialIcon/Button");
    ReadPage(TUTO_ARTIFACT_MENU);
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(Artifact); }));
    EXPECT_FALSE(TutorialManager::CurrentQuest());
}

}  // namespace
}  // namespace gh
