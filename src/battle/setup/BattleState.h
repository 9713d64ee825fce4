#pragma once

#include "app/GameStateObject.h"

namespace gh {

// The game state while a battle runs. A start state has built the battle; leaving this one destroys it.
class BattleState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::BATTLE_STATE;

    void Start() override;
    void InputListener() override;
    void GameLoop() override;
    void End() override;
    void Resume() override;
    void ConfigCameraSetting() override;
    float NoticeRoom() const override;
    void OnWindowSizeChanged(int, int) override { RefreshLayout(); }
    void OnOrientationChanged(ScreenOrientation) override { RefreshLayout(); }

private:
    static void RefreshLayout();
};

}  // namespace gh
