#pragma once

#include "app/GameStateObject.h"

namespace gh {

// The game state between two scenes.
class SceneLoadState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::SCENELOAD_STATE;

    // Closes the popups, loads the scene of the next state, enters that state and runs its Loader. The bar of the
    // loading screen rises to the ceiling with the scene; the Loader takes it from there. A load that is under way is
    // given up, and all routines and delayed actions of GameUI end.
    static void StartLoadScene(GAME_STATE next, bool showLoading, float progressCeiling = 1);

    // From StartLoadScene until the loading screen is gone.
    static bool IsLoading();

    void ConfigCameraSetting() override;

private:
    static Routine Load(GAME_STATE next, float progressCeiling);
    static Routine ReplaceScene(std::string name, float progressCeiling);

    RoutineHandle load_;
};

}  // namespace gh
