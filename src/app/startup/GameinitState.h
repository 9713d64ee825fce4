#pragma once

#include "app/GameStateObject.h"

namespace gh {

// Stands between the login and the game, behind the title's picture: loads the texts, empties what the last account
// left, asks the server for the player's state and opens what comes first for this player.
class GameinitState : public GameStateObject {
public:
    static constexpr auto kId = GAME_STATE::GAMEINIT_STATE;

    static void StartPrologueBossFight();
    // The offerwall, the promotions and the first heroes' place in the collection wait until the prologue is over.
    static void SetUpAfterPrologue();

    void Start() override;
    void GameLoop() override;

private:
    static Routine Enter();
    static void CreateObjectPool();
    static void StartGame();

    int idleTicks_ = 0;
};

}  // namespace gh
