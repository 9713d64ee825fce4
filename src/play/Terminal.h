#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string_view>

#include "play/BattleTeller.h"
#include "play/ScreenTeller.h"
#include "play/SleepWatch.h"

namespace gh {

// The client without a display: the screen is told in words, and the player answers with numbers and Enter. The game
// stands still while somebody reads and types.
class Terminal {
public:
    Terminal();

    void Play();

private:
    using Clock = std::chrono::steady_clock;

    // A fight all but stands still while its player reads.
    class Stillness {
    public:
        void Begin();
        void Keep();  // In each frame.
        void End();

    private:
        static constexpr float kRest = 0.01f;
        std::optional<float> former_;  // The time scale.
    };

    void Tell(std::string_view words);
    void ExcuseServer();
    void Answer(std::string_view line);
    void Watch(const TextView::Reading& before, bool awaitsNews);

    const std::shared_ptr<BattleTeller> teller_;
    ScreenTeller screen_;
    Stillness stillness_;
    SleepWatch sleep_;
    Clock::time_point answered_ = Clock::now();  // The player, last.
    bool hasTold_ = false;                       // Since then.
    double listensUntil_ = 0;                    // In a fight, for why an input was refused.
};

}  // namespace gh
