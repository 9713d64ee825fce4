// Which lesson is due, what the server records of it, and the two popups that all lessons use.

#include <gmock/gmock.h>

#include "engine/controls/SpriteText.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/Acts.h"
#include "features/tutorials/ExplainDialog.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/Lesson.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "lobby/PlayState.h"
#include "player/PlayerInfo.h"
#include "support/LessonTest.h"

namespace gh {
namespace {

using enum TutorialType;
using testing::AnyOf;
using testing::HasSubstr;
using testing::Not;

using TutorialManagerTest = LessonTest;

std::optional<TutorialType> Playing() {
    const AbstractTutorialProcess* lesson = TutorialManager::CurrentTutorialProcess();
    return lesson ? std::optional(lesson->TutorialType()) : std::nullopt;
}

TEST_F(TutorialManagerTest, OneForcedLessonIsGivenAtATimeAndQuestsWait) {
    struct {
        std::initializer_list<TutorialType> ahead;
        std::optional<TutorialType> playing;
    } cases[] = {
        {{}, {}},
        {{UnitMixRandom, PartyManagement}, PartyManagement},
        {{UnitMixRandom}, UnitMixRandom},
        {{HardMode, Artifact}, {}},
    };
    for (const auto& [ahead, playing] : cases) {
        LogInWithout(ahead);
        EnterVillage();
        EXPECT_EQ(Playing(), playing);
        for (const TutorialType quest : {HardMode, Artifact})
            EXPECT_EQ(TutorialManager::IsExistQuest(quest), std::ranges::count(ahead, quest) > 0);
        if (!playing) EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX);
    }
}

// As when the server has closed the screen that it needs.
TEST_F(TutorialManagerTest, ALessonThatCannotGoOnLetsThePlayerGo) {
    LogInWithout({FriendMenu});
    EnterVillage();
    static const Lesson broken({.type = FriendMenu, .kind = TutorialProcessType::Forced, .total = 2},
                               {{1, lessons::Lock, [] { Game::Popup<ExplainPopupState>().Get("Guide"); }}});
    TutorialManager::StartTutorial(FriendMenu);
    TutorialManager::RunCurrentTutorial();
    EXPECT_FALSE(TutorialManager::IsTutorialPlaying() || GameUI::IsTutorialLock());
    EXPECT_EQ(TakeErrors().size(), 1u);
}

// Or it would keep all others from coming.
TEST_F(TutorialManagerTest, ALessonThatWaitsInVainMakesRoomForOthers) {
    LogInWithout({StoreMenu, SummonHouse});
    EnterVillage();
    constexpr auto kForced = TutorialProcessType::Forced;
    static const Lesson forScreen({.type = StoreMenu, .kind = kForced, .total = 2},
                                  {{1, lessons::Lock, lessons::AwaitTop(Game::TOWER_OF_TREASURE_UI_POPUP_STATE)}});
    static const Lesson forTarget({.type = SummonHouse, .kind = kForced, .total = 2},
                                  {{1, lessons::Lock, lessons::Await([] { return false; })}});
    for (const TutorialType lesson : {StoreMenu, SummonHouse}) TutorialManager::StartTutorial(lesson);
    TutorialManager::RunCurrentTutorial();
    for (const TutorialType lesson : {StoreMenu, SummonHouse}) {
        RunFor(2);
        EXPECT_TRUE(TutorialManager::PlayingProcess(lesson) && GameUI::IsTutorialLock());
        EXPECT_TRUE(RunUntil([=] { return !TutorialManager::PlayingProcess(lesson); }));
        EXPECT_FALSE(TutorialManager::IsTutorialCleared(lesson));
    }
    EXPECT_FALSE(TutorialManager::IsTutorialPlaying() || GameUI::IsTutorialLock());
}

TEST_F(TutorialManagerTest, AQuestThatEndsAfterAnotherWasTakenUpLeavesThatOneAlone) {
    LogInWithout({SkillManagement, EquipmentCreation});
    EnterVillage();
    constexpr auto kQuest = TutorialProcessType::Non_Forced;
    static const Lesson former({.type = SkillManagement, .kind = kQuest, .total = 1}, {{1, lessons::StepOn}});
    static const Lesson current({.type = EquipmentCreation, .kind = kQuest, .total = 1}, {});
    for (const TutorialType quest : {SkillManagement, EquipmentCreation}) TutorialManager::StartTutorial(quest);
    TutorialManager::SetQuest(SkillManagement);
    AbstractTutorialProcess* ending = TutorialManager::CurrentQuest();
    TutorialManager::SetQuest(EquipmentCreation);
    ending->Process(-1);
    EXPECT_FALSE(TutorialManager::IsExistQuest(SkillManagement));
    EXPECT_TRUE(TutorialManager::IsExistQuest(EquipmentCreation) && TutorialManager::CurrentQuest());
}

// They could never be recorded, and would come again for ever.
TEST_F(TutorialManagerTest, LessonsThatTheServerDoesNotKnowArePassedOver) {
    server.ReplyNext("QFReqTutorialState", JSONObject::Object());
    Send<QFReqTutorialState>();
    EXPECT_FALSE(PlayerInfo::isTutorial());
    EXPECT_FALSE(TutorialManager::TutorialCheckCondition());
    EXPECT_EQ(Playing(), std::nullopt);
}

TEST_F(TutorialManagerTest, WhoHasOutgrownTheArenasLessonKeepsTheDefenceOrGetsOne) {
    constexpr int32_t kDefence = 8;
    for (const int64_t defender : {112, 0}) {
        ChangePlayer([=](StandIn::Player& player) {
            std::erase(player.cleared_tutorials, static_cast<int32_t>(Arena));
            for (int32_t party = kDefence; party < kDefence + 3; ++party)
                player.parties[party].members = {0, 0, 0, 0, defender, 0, 0, 0, 0};
        });
        RunRequests();
        Send<QFReqTutorialState>();  // As at the end of a login.
        EXPECT_TRUE(TutorialManager::IsTutorialCleared(Arena));
        server.WithPlayer([=](StandIn::Player& player) {
            const auto& members = player.parties[kDefence].members;
            EXPECT_EQ(std::ranges::count(members, defender ? defender : player.representative), 1);
        });
    }
    ExpectSameAfterLogin();
}

// --- The arrow

TEST_F(TutorialManagerTest, TheArrowStandsAtItsTargetOnAnyDisplayAndOnlyATapThereGoesOn) {
    EnterVillage();
    constexpr auto kArrow = DungeonGuidePopupState::IndicatorType::Arrow;
    struct {
        int width, height;
        Screen::Insets insets;
    } displays[] = {{1280, 720, {}}, {1024, 768, {}}, {2280, 1080, {.left = 90}}};
    for (const auto& display : displays) {
        Screen::SetSize(display.width, display.height);
        Screen::SetSafeInsets(display.insets);
        RunFor(1);
        GameObject* target = PlayState::uiVillageHUD_obj()->Find("MainHUD/MainMenuUIGroup/Group/01NormalDungeonButton");
        DungeonGuidePopupState::TargetClickGuide(target, 0, 0, kArrow);
        RunFor(0.5);
        EXPECT_TRUE(IsPointingAt(target)) << display.width << "x" << display.height;
        Finger::TapAt(Screen::Size() / 2);
        EXPECT_EQ(TopPopup(), Game::DUNGEON_GUIDE_POPUP);
        TapPointer();
        EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << "the button behind it is not pressed";
    }
    DungeonGuidePopupState::TargetClickGuide(nullptr, 0, 0, kArrow);
    Finger::TapAt(Screen::Size() / 2);
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << "without a target, a tap anywhere goes on";
}

TEST_F(TutorialManagerTest, ItStaysAtItsTargetWhenTheWindowChangesBeneathAPage) {
    EnterVillage();
    GameObject* target = PlayState::uiVillageHUD_obj()->Find("MainHUD/MainMenuUIGroup/Group/01NormalDungeonButton");
    DungeonGuidePopupState::ClickAnywhereGuide(target, 0, 0, DungeonGuidePopupState::IndicatorType::Circle);
    GameUI::OpenExplainPopup(RUNE_DUNGEON_MENU_2);
    Screen::SetSize(1024, 768);
    RunFor(0.1);
    EXPECT_TRUE(IsPointingAt(target));
}

// --- The pages

TEST(ExplainDialogTest, ALineWithoutASuccessorEndsItsPage) {
    const ExplainDialog dialog =
        ExplainDialog::Parse("header\n1|2|Kanna|3|Calm|A\n2||Son||Happy|one\\ntwo\n\n3|4|Son\n");
    ASSERT_EQ(dialog.scenes.size(), 2u) << "a blank line is a page, and the last one has no end";
    const auto& first = dialog.scenes[0].scripts;
    ASSERT_EQ(first.size(), 2u);
    EXPECT_EQ(first[0].screenshot_id, 3);
    EXPECT_EQ(first[1].text_id, "one\ntwo");
}

TEST_F(TutorialManagerTest, EveryPageHasSomebodyWhoSaysSomething) {
    EnterVillage();
    for (int page = 0; page < static_cast<int>(EXPLAIN_STATE_MAX); ++page) {
        GameUI::OpenExplainPopup(EXPLAIN_STATE{page});
        RunFor(0.6);
        Finger::TapAt(Screen::Size() / 2);  // Shows the whole line.
        Step();
        EXPECT_THAT(PopupText("Guide/Text_Name"), Not(AnyOf("", HasSubstr("txt_")))) << page;
        EXPECT_THAT(PopupText("Guide/Text01"), Not(AnyOf("", HasSubstr("_")))) << page;
        Game::ClearSubGameState();
    }
}

TEST_F(TutorialManagerTest, APageThatWasBrokenOffBeginsAnew) {
    EnterVillage();
    const auto read = [] {
        GameUI::OpenExplainPopup(EXPLAIN_STATE::TUTO_DUNGEON_1_1_2);
        RunFor(6);
        return PopupText("Guide/Text01");
    };
    const std::string firstLine = read();
    EXPECT_THAT(firstLine, HasSubstr("stands first"));
    Finger::TapAt(Screen::Size() / 2);
    RunFor(6);
    EXPECT_NE(PopupText("Guide/Text01"), firstLine);
    Game::ClearSubGameState();
    EXPECT_EQ(read(), firstLine);
}

}  // namespace
}  // namespace gh
