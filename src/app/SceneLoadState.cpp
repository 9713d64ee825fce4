#include "app/SceneLoadState.h"

#include "app/CameraConfig.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "app/LoadingUI.h"
#include "app/PopupStack.h"
#include "engine/assets/Scenes.h"
#include "engine/base/Error.h"
#include "engine/controls/ScreenPlacement.h"
#include "engine/text/Format.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const GameStateClass<SceneLoadState> registered;

}  // namespace

void SceneLoadState::StartLoadScene(GAME_STATE next, bool showLoading, float progressCeiling) {
    if (!Game::GetGSO(next)) throw ArgumentError(Format("there is no game state {0}", next));

    Game::ClearSubGameState();  // An open popup would hold a battle's loader for ever.
    PopupStack::Instance().EndAllAside();
    GameUI::StopRoutinesAndUnlock();
    GameUI::HideToastPopup();
    showLoading ? LoadingUI::ShowLoading(next) : LoadingUI::HideLoading();
    Game::SetGameState(kId);

    Game::State<SceneLoadState>().load_ = GameUI::Instance()->StartRoutine(Load(next, progressCeiling));
}

bool SceneLoadState::IsLoading() {
    return Game::State<SceneLoadState>().load_.IsRunning();
}

void SceneLoadState::ConfigCameraSetting() {
    // During a skill the direction camera hangs in the battle's scene, and would be destroyed with it.
    CameraConfig::Instance()->DirectionCamSetActive(false);
    GameUI::SetCamera__CullingType(GameUI::CAMERA_CULLING_TYPE::NONE);
    GameUI::SetInputCamera__InUIManager(GameUI::CAMERA_INPUT_TYPE::NONE);
}

Routine SceneLoadState::Load(GAME_STATE next, float progressCeiling) {
    GameStateObject& state = *Game::GetGSO(next);
    co_await ReplaceScene(state.sceneName, progressCeiling);
    ContentsManager::UnloadUnusedAssets();
    LoadingUI::SetProgrss(progressCeiling);
    co_await NextFrame();

    Game::SetGameState(next);
    if (Game::GameState == kId) co_return;  // Its Start has begun another load.
    // Only now do the cameras see the new scene's layers, and its buttons find the screen's edges.
    ScreenPlacement::PlaceAll();

    // The loading screen goes also when the loader fails.
    const RoutineHandle loader = GameUI::Instance()->StartRoutine(state.Loader());
    co_await Until([&] { return !loader.IsRunning(); });
    co_await NextFrame();
    LoadingUI::HideLoading();
}

Routine SceneLoadState::ReplaceScene(std::string name, float progressCeiling) {
    if (name.empty()) co_return;
    const SceneLoad load = Scenes::LoadAsync(name, SceneMode::Replace);
    while (!load.IsDone()) {
        LoadingUI::SetProgrss(load.Progress() * progressCeiling);
        co_await NextFrame();
    }
}

}  // namespace gh
