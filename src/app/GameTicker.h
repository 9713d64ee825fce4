#pragma once

namespace gh {

// The game loop: ticks the managers, the top popup and the current state every Game::IntervalGameLoopTime of game time.
// It is no routine, so it goes on when the routines of Game are stopped.
class GameTicker {
public:
    static GameTicker& Instance();

    void Restart();  // The next tick comes a whole interval from now.
    void Stop() { running_ = false; }
    void Advance(float gameSeconds);

private:
    static void GameLoop();

    bool running_ = false;
    double waited_ = 0;
};

}  // namespace gh
