// The lessons that lead a player to a feature when it opens.

#include <gmock/gmock.h>

#include <string_view>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"
#include "features/heroes/UnitScrollList.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/shop/GameUIShop.h"
#include "features/stages/FeatureScreen.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "features/tutorials/screens/TutorialOpenDisplayPopupState.h"
#include "lobby/InterruptActionManager.h"
#include "player/UserStat.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Battles.h"
#include "standin/rules/Tower.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

class FeatureLessonsTest : public LessonTest {
protected:
    void ArriveFor(const std::vector<TutorialType>& lessons) {
        LogInWithout(lessons);
        EnterVillage();
    }
};

struct Way {
    TutorialType lesson;
    LessonTest::Pages pages;
    SUB_GAME_STATE end;

    friend void PrintTo(const Way& way, std::ostream* out) { *out << static_cast<int>(way.lesson); }
};

class ForcedWaysTest : public FeatureLessonsTest, public testing::WithParamInterface<Way> {
public:
    static std::vector<Way> All() {
        using enum SUB_GAME_STATE;
        return {
            Way{JewelDungeon, {TUTO_JEWEL_DUNGEON_MENU, TUTO_JEWEL_DUNGEON_MENU_COMPLETED}, JEWEL_DUNGEON_POPUP_STATE},
            Way{EquipmentDungeon,
                {TUTO_EQUIPMENT_DUNGEON_MENU, TUTO_EQUIPMENT_DUGGEON_MAP, TUTO_EQUIPMENT_DUNGEON_MENU_COMPLETED},
                EQUIPMENT_DUNGEON_POPUP_STATE},
            Way{PetDungeon, {PET_DUNGEON_INTRO, PET_DUNGEON_MENU}, PET_DUNGEON_POPUP_STATE},
            Way{TreasureTower,
                {TUTO_TREASURE_TOWER_MENU, TUTO_TREASURE_TOWER_MENU_COMPLETED},
                TOWER_OF_TREASURE_UI_POPUP_STATE},
            Way{TreasureTowerHard,
                {TUTO_TREASURE_TOWER_HARD_MODE_MENU, TUTO_TREASURE_TOWER_HARD_MODE_COMPLETED},
                TOWER_OF_TREASURE_UI_POPUP_STATE},
            Way{Worldboss, {TUTO_WORLDBOSS_MENU, TUTO_WORLDBOSS_MENU_COMPLETED_1}, WORLD_BOSS_UI_POPUP_STATE},
            Way{WorldRaid, {TUTO_WORLDRAID_MENU, TUTO_WORLDRAID_MENU_COMPLETED}, WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE},
            Way{Arena, {TUTO_ARENA_MENU, TUTO_ARENA_MENU_COMPLETED_1}, ARENA_UI_POPUP_STATE}};
    }
};

TEST_P(ForcedWaysTest, LeadsFromTheVillagesIconToTheFeature) {
    const Way& way = GetParam();
    ArriveFor({way.lesson});
    ASSERT_TRUE(RunUntil([] { return Game::CountSubGameStateStack() > 0; }));
    EXPECT_EQ(TopPopup(), Game::DUNGEON_GUIDE_POPUP) << "The day's rewards and offers come after the lesson.";
    EXPECT_EQ(Follow(), way.pages);
    EXPECT_TRUE(Game::IsStackedSubGameState(way.end)) << ScreenText();
    EXPECT_FALSE(GameUI::IsTutorialLock());
    Restart();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(way.lesson));
}

INSTANTIATE_TEST_SUITE_P(Tutorials, ForcedWaysTest, testing::ValuesIn(ForcedWaysTest::All()));

TEST_F(FeatureLessonsTest, WhileALeagueIsSettledItsLessonEndsWithAWordAboutThat) {
    const std::pair<TutorialType, Pages> cases[] = {{Worldboss, {TUTO_WORLDBOSS_MENU, TUTO_WORLDBOSS_MENU_COMPLETED_2}},
                                                    {Arena, {TUTO_ARENA_MENU, TUTO_ARENA_MENU_COMPLETED_2}}};
    Time::SetWallClock(StandIn::UtcOf(StandIn::dayZone, {2026, 7, 19, 12}));  // A Sunday.
    for (const auto& [lesson, pages] : cases) {
        ArriveFor({lesson});
        EXPECT_EQ(Follow(), pages);
        EXPECT_TRUE(RunUntil([&] { return TutorialManager::IsTutorialCleared(lesson); }));
        EXPECT_FALSE(GameUI::IsTutorialLock());
    }
}

// --- Quests, which the feature's own screen begins

struct Quest {
    std::vector<TutorialType> untaught;  // The last of them is recorded at the end.
    void (*open)();
    LessonTest::Pages pages;
    SUB_GAME_STATE end;

    friend void PrintTo(const Quest& quest, std::ostream* out) { *out << static_cast<int>(quest.untaught.back()); }
};

class QuestWaysTest : public FeatureLessonsTest, public testing::WithParamInterface<Quest> {
public:
    static std::vector<Quest> All() {
        using enum SUB_GAME_STATE;
        const auto openMap = [] { Game::PushSubGameState(WORLD_MAP_UI_POPUP_STATE); };
        return {Quest{{AdvanceDungeonIntro, AdvanceDungeon},
                      openMap,
                      {ADVANCE_DUNGEON_INTRO, ADVANCE_DUNGEON_MENU, ADVANCE_DUNGEON_PARTY},
                      PARTY_SELECT_UI_POPUP_STATE},
                Quest{{RuneDungeonIntro, RuneDungeon, RuneParty},
                      openMap,
                      {RUNE_DUNGEON_INTRO, RUNE_DUNGEON_MENU_1, RUNE_DUNGEON_MENU_2, RUNE_DUNGEON_PARTY_1,
                       RUNE_DUNGEON_PARTY_2},
                      RUNE_PARTY_SELECT_POPUP_STATE},
                Quest{{PointMarket}, GameUI::OpenPointMarketButton, {TUTO_POINT_MARKET}, POINT_MARKET_POPUP_STATE},
                Quest{{BlackMarket}, GameUI::OpenBlackMarketButton, {TUTO_BLACK_MARKET}, BLACK_MARKET_POPUP_STATE},
                Quest{{GuildBattle, GuildBattle_PartySetting},
                      GuildBattleMapUIPopupState::Open,
                      {GUILD_BATTLE_MENU_1, GUILD_BATTLE_MENU_2, GUILD_BATTLE_MENU_3, GUILD_BATTLE_MENU_4,
                       GUILD_BATTLE_MENU_5, GUILD_BATTLE_MENU_6, GUILD_BATTLE_MENU_7, GUILD_BATTLE_PARTY_SETTING_1,
                       GUILD_BATTLE_PARTY_SETTING_2, GUILD_BATTLE_PARTY_SETTING_3, GUILD_BATTLE_MENU_COMPLETED},
                      GUILD_BATTLE_MAP_UI_POPUP_STATE}};
    }
};

TEST_P(QuestWaysTest, ExplainsTheFeatureOnTheFirstVisit) {
    const Quest& quest = GetParam();
    ArriveFor(quest.untaught);
    bool hasBeenOffered = false;
    InterruptActionManager::EnqueueAction(InterruptActionManager::OnWorldmap, {}, 0,
                                          [&](int32_t) { hasBeenOffered = true; });
    Game::isFirstNormalDungeonCleared = true;
    quest.open();
    RunFor(0.5);
    EXPECT_EQ(Follow(), quest.pages);
    EXPECT_FALSE(hasBeenOffered) << "The map's offers come after the lesson.";
    EXPECT_TRUE(Game::IsStackedSubGameState(quest.end)) << ScreenText();
    EXPECT_FALSE(GameUI::IsTutorialLock());
    Restart();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(quest.untaught.back()));
}

INSTANTIATE_TEST_SUITE_P(Tutorials, QuestWaysTest, testing::ValuesIn(QuestWaysTest::All()));

// Their screens close when the server refuses the floors, and open another time.
TEST_F(FeatureLessonsTest, ADungeonWhoseFloorsAreRefusedGoesOnWithItsLessonAtTheNextVisit) {
    constexpr struct {
        TutorialType lesson;
        std::string_view floors;
        DUNGEON_CATEGORY dungeon;
    } cases[] = {{RuneParty, "QFReqFarmingRuneState", DUNGEON_CATEGORY::RUNE},
                 {AdvanceDungeon, "QFReqFarmingAdvancesState", DUNGEON_CATEGORY::ADVANCE}};
    for (const auto& [lesson, floors, dungeon] : cases) {
        ArriveFor({lesson});
        server.FailNext(floors, 7777);
        Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
        Follow([] { return !ErrorDialogText(); });
        ConfirmErrorDialog();
        Follow([] { return Game::Popup<ExplainPopupState>().IsOpen(); });
        RunFor(4);
        EXPECT_FALSE(GameUI::IsTutorialLock()) << ScreenText();
        FeatureScreen::Of(dungeon).Open();
        Follow();
        EXPECT_TRUE(RunUntil([=] { return TutorialManager::IsTutorialCleared(lesson); })) << floors;
    }
}

// Its party screen opens only when there is room for what the dungeon brings.
TEST_F(FeatureLessonsTest, AFullRuneBagHoldsUpTheRuneDungeonsLessonButNotThePlayer) {
    ArriveFor({RuneDungeon, RuneParty});
    const int32_t slots = std::exchange(UserStat::MyStat().PaidRuneSlotCount, 0);
    Game::PushSubGameState(Game::WORLD_MAP_UI_POPUP_STATE);
    EXPECT_EQ(Follow([] { return !CanTap("No"); }), (Pages{RUNE_DUNGEON_MENU_1, RUNE_DUNGEON_MENU_2}));
    Tap("No");
    GameUI::OpenExplainPopup(TUTO_SKILL_MANAGEMENT);  // As on the way to make room: it is no step of this lesson.
    EXPECT_EQ(Follow(), (Pages{TUTO_SKILL_MANAGEMENT}));
    Game::PopSubGameState(Game::RUNE_DUNGEON_POPUP_STATE, true);
    UserStat::MyStat().PaidRuneSlotCount = slots;
    FeatureScreen::Of(DUNGEON_CATEGORY::RUNE).Open();
    EXPECT_EQ(Follow(), (Pages{RUNE_DUNGEON_PARTY_1, RUNE_DUNGEON_PARTY_2}));
}

// --- Lessons in which something is done

TEST_F(FeatureLessonsTest, TheFirstEggHatchesAndAPetsCardIsTurned) {
    ArriveFor({PetIntro, PetHatch, Pet});
    PetManagePopupState::OnOpen(PetManagePopupState::PET_MANAGE_POPUP_STATE::PET_MANAGE, 0);
    EXPECT_EQ(Follow(), (Pages{PET_MENU_1, PET_MENU_2, PET_MENU_3, PET_MENU_4, PET_MENU_5}));
    EXPECT_EQ(Game::TopSubGameState(), Game::SUB_GAME_STATE_MAX) << ScreenText();
    ExpectSameAfterLogin();
    EXPECT_TRUE(TutorialManager::IsTutorialCleared(Pet));
}

// One victory before the level of the explorations.
TEST_F(FeatureLessonsTest, AVictoryBringsTheNewsOfAFeatureAndLeadsHomeToIt) {
    ArriveFor({BattleForExplore, Explore});
    ChangePlayer([](StandIn::Player& player) { player.exp -= 1; });
    Win(101);
    const auto& news = Game::Popup<TutorialOpenDisplayPopupState>();
    for (int touches = 0; touches < 30 && !news.IsTop(); ++touches) {
        RunFor(1);
        Finger::TapAt(Screen::Size() / 2);  // Through the result and the level's news.
    }
    ASSERT_TRUE(news.IsTop()) << ScreenText();
    RunFor(4);
    Tap("Go");
    AwaitVillage();
    EXPECT_EQ(Follow().front(), TUTO_EXPLORE_MENU_1);
}

// Its news leave the player where he is, and the village leads on.
TEST_F(FeatureLessonsTest, TheTopOfTheTowerTellsOfItsHardModeWhichTheTowerThenExplains) {
    LogInWithout({TreasureTowerHard});
    ChangePlayer([](StandIn::Player& player) {
        player.Of<StandIn::Battles>().floors[1101] = 99;
        player.Of<StandIn::Tower>().hard_open = false;
    });
    StartStage(110200);
    WinByForce();
    TheBattle().GoToResultState();
    ASSERT_TRUE(RunUntil([] { return CanTap("ButtonTower/Button_Input"); }, 60)) << ScreenText();
    TakePicture();
    Tap("ButtonTower/Button_Input");
    EXPECT_FALSE(TutorialManager::IsTutorialPlaying());
    TheBattle().BattleEnd();
    AwaitVillage();
    ASSERT_TRUE(RunUntil(IsLedOn, 10)) << ScreenText();
    EXPECT_EQ(Follow(), (Pages{TUTO_TREASURE_TOWER_HARD_MODE_MENU, TUTO_TREASURE_TOWER_HARD_MODE_COMPLETED}));
    EXPECT_TRUE(RunUntil([] { return TutorialManager::IsTutorialCleared(TreasureTowerHard); }));
}

TEST_F(FeatureLessonsTest, TheHeroOfTheExplorationsLeavesForTheFirstArea) {
    ArriveFor({BattleForExplore, Explore});
    const auto list = []() -> const RecordView* {
        const GameObject* target = Game::Popup<DungeonGuidePopupState>().Target();
        const auto* heroes = target ? target->GetComponentInParent<UnitScrollList>() : nullptr;
        return heroes ? &heroes->scrollList() : nullptr;
    };
    EXPECT_EQ(Follow([&] { return !list(); }),
              (Pages{TUTO_EXPLORE_MENU_1, TUTO_EXPLORE_MENU_2, TUTO_EXPLORE_MENU_COMPLETED}));
    constexpr int kLastOfLine = 5;
    EXPECT_EQ(list()->RowAt(kLastOfLine)->Position().y, list()->RowAt(0)->Position().y);
    Screen::SetSize(1024, 768);
    RunFor(0.5);
    EXPECT_LT(list()->RowAt(kLastOfLine)->Position().y, list()->RowAt(0)->Position().y) << "the list is narrower";
    Follow();
    const auto hero =
        std::dynamic_pointer_cast<QFUnitInstance>(TutorialManager::GetTutorialRewardItem(BattleForExplore));
    ASSERT_TRUE(hero);
    RunFor(1);
    EXPECT_TRUE(hero->IsExploring()) << ScreenText();
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
