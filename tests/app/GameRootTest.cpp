#include "ProbeTest.h"
#include "app/CameraConfig.h"
#include "engine/base/Error.h"
#include "engine/base/Folders.h"
#include "engine/device/Application.h"
#include "engine/device/Screen.h"
#include "engine/io/Files.h"
#include "engine/scene/Frame.h"
#include "engine/view/Camera.h"
#include "features/tutorials/GameUITutorial.h"
#include "net/QFNetwork.h"
#include "platform/ActiveUserManager.h"
#include "platform/VaneManager.h"
#include "support/NearlyFullDisk.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

class GameRootTest : public ProbeTest {
protected:
    GameRootTest() {
        AddState("village", Game::PLAY_STATE);
        AddState("title", Game::TITLE_STATE);
        Game::SetGameState(Game::PLAY_STATE);
        TakeLog();
    }
};

TEST_F(GameRootTest, TicksTheTopPopupAndThenTheStateOnceARealSecond) {
    AddPopup("lower", Game::SALE_POPUP);
    AddPopup("top", Game::POWER_UP_POPUP);
    Game::PushSubGameState(Game::SALE_POPUP);
    Game::PushSubGameState(Game::POWER_UP_POPUP);
    Game::Instance()->StopAllRoutines();
    TakeLog();

    for (const float scale : {1.f, 2.5f, 0.f, 1.f}) {
        Game::SetTimeScale(scale);
        EXPECT_EQ(Game::IntervalGameLoopTime, scale);
        RunFor(0.9);
        EXPECT_EQ(TakeLog(), "");
        RunFor(0.2);
        EXPECT_EQ(TakeLog(), scale > 0 ? "top.GameLoop village.GameLoop" : "") << scale;
    }
}

TEST_F(GameRootTest, TellsWhenSomethingFindsNoRoomOnTheDisk) {
    const auto write = [] {
        const NearlyFullDisk disk(0);
        Files::WriteText(Folders::Get().data / "anything", "text");
    };
    EXPECT_THROW(write(), FileError);
    RunFor(1.5);
    EXPECT_THAT(ToastText(), testing::HasSubstr("no room left"));
}

TEST_F(GameRootTest, AnErrorInOneTickDoesNotStopTheLoop) {
    once["village.GameLoop"] = [] { throw FormatError("broken"); };
    RunFor(2);
    EXPECT_EQ(TakeLog(), "village.GameLoop village.GameLoop");
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
}

TEST_F(GameRootTest, HandsOnNoInputBeforeThePlayerWasAskedForConsent) {
    ActiveUserManager::ActiveUserInitialized = false;
    Step();
    EXPECT_EQ(listening, "");
}

TEST_F(GameRootTest, TheAverageFrameTimeFollowsTheTimeScaleAndForgetsAPause) {
    Game::SetTimeScale(2);
    Step(30);
    EXPECT_FLOAT_EQ(Game::avgFrameTime, 2.f / 60);

    Game::SuspendAvgFrame();
    StepFrame(0.3);
    EXPECT_GT(Game::avgFrameTime, 0.05f);
    Game::ResumeAvgFrame();
    EXPECT_FLOAT_EQ(Game::avgFrameTime, 2.f / 60);
}

TEST_F(GameRootTest, RunsRoutinesOneAfterAnother) {
    std::string steps;
    const auto step = [](std::string* log, char name) -> Routine {
        *log += name;
        co_await Seconds(1);
    };
    std::vector<Routine> routines;
    for (const char name : {'a', 'b'}) routines.push_back(step(&steps, name));
    Game::ContinuousCoroutine(std::move(routines));
    RunFor(0.5);
    EXPECT_EQ(steps, "a");
    RunFor(1);
    EXPECT_EQ(steps, "ab");
}

TEST_F(GameRootTest, TellsTheStateAndThePopupsOnceOfATurnedScreen) {
    PopupState& cover = AddPopup("cover", Game::POWER_UP_POPUP);
    AddPopup("map", Game::SALE_POPUP);
    cover.SetScrType(/*fullScreen=*/true);
    Game::PushSubGameState(Game::SALE_POPUP);
    Game::PushSubGameState(Game::POWER_UP_POPUP);
    TakeLog();

    Screen::SetSize(720, 1280);
    Step(2);
    EXPECT_EQ(TakeLog(), "cover.Resized1280 village.Turned village.Resized1280");
    cover.Close();
    TakeLog();
    Step(2);
    EXPECT_EQ(TakeLog(), "map.Resized1280") << "once it is back";
}

TEST_F(GameRootTest, FitsTheCamerasToTheShapeOfTheScreen) {
    using enum GameUI::DISPLAY_ASPECT_RATIO_TYPE;
    const struct {
        int width, height;
        GameUI::DISPLAY_ASPECT_RATIO_TYPE type;
        float halfHeight;
    } cases[] = {{1024, 768, _4X3, 536},
                 {960, 640, _3X2, 480},
                 {2340, 1080, _2X1, 480},
                 {1920, 1080, _16X9, 480},
                 {1280, 800, _16X9, 480}};  // No class of its own: the last one stays.
    for (const auto& each : cases) {
        Screen::SetSize(each.width, each.height);
        CameraConfig::Instance()->Awake();
        EXPECT_EQ(GameUI::displayType, each.type) << each.width;
        EXPECT_EQ(Game::guiCam->orthographicSize, each.halfHeight) << each.width;
    }
}

TEST_F(GameRootTest, ComingBackFromTheBackgroundRestartsMusicAndAsksForTheGoodsInPlayOnly) {
    for (const GAME_STATE state : {Game::TITLE_STATE, Game::PLAY_STATE}) {
        Game::SetGameState(state);
        QFSound::PlayBGM("4.MASTER_GLIMMERHOLD_Lobby");
        TakeSounds();
        Application::SetPaused(true);
        Application::SetPaused(false);
        const bool inPlay = state == Game::PLAY_STATE;
        EXPECT_EQ(TakeSounds().size(), inPlay ? 1u : 0u);
        EXPECT_EQ(QFNetwork::IsExistPacketQueue("QFReqGoodsState"), inPlay);
        EXPECT_FALSE(GameUI::IsLockedInput());
    }
}

TEST_F(GameRootTest, TheBackKeyInTheVillageLeadsToTheQuitDialog) {
    PressBackKey();
    VaneManager::IsEmergencyMode = true;
    Tap("More games");
    EXPECT_THAT(ToastText(), testing::HasSubstr("account service is down"));
    Tap("Cancel");
    EXPECT_FALSE(Application::IsQuitRequested());

    PressBackKey();
    Tap("Quit game");
    EXPECT_TRUE(Application::IsQuitRequested());
}

TEST_F(GameRootTest, TheBackKeyClosesAPopupOnlyWhereThatIsSafe) {
    const struct {
        GAME_STATE state;
        SUB_GAME_STATE popup;
        bool locked, closes, inTutorial = false;
    } cases[] = {{Game::PLAY_STATE, Game::SALE_POPUP, false, true},
                 {Game::PLAY_STATE, Game::SALE_POPUP, true, false},
                 {Game::TITLE_STATE, Game::SALE_POPUP, false, false},
                 {Game::PLAY_STATE, Game::EXPLAIN_POPUP, false, true},
                 {Game::PLAY_STATE, Game::EXPLAIN_POPUP, false, false, true}};
    for (const auto& each : cases) {
        Game::SetGameState(each.state);
        const PopupState& popup = AddPopup("popup", each.popup);
        Game::PushSubGameState(each.popup);
        each.locked ? Game::Suspend() : Game::Resume();
        each.inTutorial ? GameUI::TutorialLock() : GameUI::TutorialUnlock();
        PressBackKey();
        EXPECT_EQ(Game::CountSubGameStateStack(), each.closes ? 0 : 1) << &each - cases;
        EXPECT_EQ(popup.IsOpen(), !each.closes);
        Game::ClearSubGameState();
    }
}

}  // namespace
}  // namespace gh
