/*
 * Drives scene loads through the real game loop, with probes in the places of battle start, battle
 * and title. The probes' log shows which states were started, loaded and ended, and in which
 * order; actions filed in once start a second change or throw in the middle of a load. FinishLoad
 * runs frames until the load is over and checks that the loading screen has gone.
 */
#include "app/SceneLoadState.h"

#include "ProbeTest.h"
#include "app/CameraConfig.h"
#include "app/LoadingUI.h"
#include "engine/base/Error.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::Contains;

class SceneLoadStateTest : public ProbeTest {
protected:
    SceneLoadStateTest() {
        AddState("start", Game::BATTLE_START_STATE);
        AddState("battle", Game::BATTLE_STATE);
        AddState("title", Game::TITLE_STATE);
    }

    static void FinishLoad() {
        ASSERT_TRUE(RunUntil([] { return !SceneLoadState::IsLoading(); }));
        EXPECT_TRUE(GameUI::m_bLoadingScreenHide);
    }
};

TEST_F(SceneLoadStateTest, GoesFromTheVillageThroughABattleAndBack) {
    Enter(Game::PLAY_STATE);
    // A Ref turns false once its object is destroyed, which tells the old HUD from the one that
    // the second Enter builds.
    const Ref<GameObject> oldHud = GameObject::FindInScenes("VillageHUD");
    // The loader itself moves on to the battle with SetGameState, without a load, so the log ends
    // with "battle.Start" and has no "battle.Loader".
    once["start.Loader"] = [] { Game::SetGameState(Game::BATTLE_STATE); };
    SceneLoadState::StartLoadScene(Game::BATTLE_START_STATE, true, 0.3f);
    EXPECT_EQ(Game::GameState, Game::SCENELOAD_STATE);
    EXPECT_THAT(ScreenTexts(), Contains("30%"));
    FinishLoad();
    EXPECT_EQ(TakeLog(), "start.Start start.Loader start.End battle.Start");

    Enter(Game::PLAY_STATE);
    EXPECT_EQ(Game::PrevGameState, Game::BATTLE_STATE);
    EXPECT_EQ(Game::CurrentGSO()->State(), GameStateObject::GS_State::PLAYING);
    EXPECT_FALSE(oldHud);
    EXPECT_TRUE(CanTap("Options"));
}

TEST_F(SceneLoadStateTest, BegunByADelayedActionItClearsTheScreenAndGivesTheInputBack) {
    bool ranLate = false;
    GameUI::OpenMessagePopup("Title", "Text");
    GameUI::ToastPopupMessege("Toast", GameUI::kUntilHidden);
    GameUI::LockInput();
    // Due at 1 second, but the title load at 0.5 drops it; running for 2 seconds passes both
    // times.
    GameUI::DelayedAction([&] { ranLate = true; }, 1);
    GameUI::DelayedAction(Game::GoToTitle, 0.5f);
    RunFor(2);

    EXPECT_EQ(Game::GameState, Game::TITLE_STATE);
    EXPECT_FALSE(ranLate);
    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_THAT(ScreenTexts(), testing::IsEmpty());
}

TEST_F(SceneLoadStateTest, TheDirectionCameraOutlastsTheSceneThatItHungIn) {
    Enter(Game::PLAY_STATE);
    // Hung under an object of the current scene, which goes when the village is entered again.
    CameraConfig::Instance()->DirectionCamSetActive(true, &GameObject::Create("Camp"));
    Enter(Game::PLAY_STATE);
    EXPECT_TRUE(Game::directionCam);
}

TEST_F(SceneLoadStateTest, TheNewerOfTwoLoadsWins) {
    SceneLoadState::StartLoadScene(Game::BATTLE_START_STATE, true);
    Game::GoToTitle();
    FinishLoad();
    // The first load was replaced before any frame ran, so "start" has no entry at all.
    EXPECT_EQ(TakeLog(), "title.Start title.Loader");

    // Here the newer load begins inside Start: "start" is ended properly but its loader never gets
    // to its entry.
    once["start.Start"] = Game::GoToTitle;
    SceneLoadState::StartLoadScene(Game::BATTLE_START_STATE, true);
    FinishLoad();
    EXPECT_EQ(TakeLog(), "title.End start.Start start.End title.Start title.Loader");
}

TEST_F(SceneLoadStateTest, TheLoadingScreenGoesAlsoWhenTheLoaderFails) {
    // Thrown inside the loader's coroutine; it must end up as one reported error and still end the
    // load.
    once["start.Loader"] = [] { throw FormatError("broken"); };
    SceneLoadState::StartLoadScene(Game::BATTLE_START_STATE, true);
    FinishLoad();
    EXPECT_THAT(TakeErrors(), testing::SizeIs(1));
}

TEST_F(SceneLoadStateTest, TheLoadingScreenRoundsHalvesToEvenAndStaysBehindDialogs) {
    LoadingUI::ShowLoading(Game::PLAY_STATE);
    // 82.5 goes down to the even 82 and 87.5 up to the even 88; 1.5 is held at 100%.
    for (const auto& [value, text] : {std::pair{0.825f, "82%"}, {0.875f, "88%"}, {1.5f, "100%"}}) {
        LoadingUI::SetProgrss(value);
        EXPECT_THAT(ScreenTexts(), Contains(text));
    }
    GameUI::OpenMessagePopup("Title", "Text");
    EXPECT_TRUE(CanTap("OK"));
}

}  // namespace
}  // namespace gh
