#pragma once

#include "app/GameStateObject.h"

namespace gh {

// The story with which a new player's game begins. When it ends or is skipped, the first boss fight follows.
class PrologueState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::PROLOGUE_STATE;

    void ConfigCameraSetting() override;
    void Start() override;
    void InputListener() override;
    void End() override;

private:
    static void Finish();
};

}  // namespace gh
