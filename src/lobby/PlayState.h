#pragma once

#include "app/GameStateObject.h"
#include "engine/base/Ref.h"

namespace gh {

// The village. So far the player gets to its door, from where the options can be opened.
class PlayState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::PLAY_STATE;

    void ConfigCameraSetting() override;
    void Start() override;
    Routine Loader() override;
    void GameLoop() override;
    void OnWindowSizeChanged(int, int) override;
};

}  // namespace gh
