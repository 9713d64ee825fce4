#pragma once

namespace gh {

// The machine's clocks stand still while it sleeps, but the servers' time goes on.
class SleepWatch {
public:
    SleepWatch();

    // Lets the game catch up with the sleep since the last call, as with any time in the background.
    void CatchUp();

private:
    double known_;
};

}  // namespace gh
