#pragma once

#include <cstdint>
#include <optional>

#include "engine/audio/Mixer.h"

namespace gh {

// The machine's audio device. Where there is none, or none that can be opened, the game is silent.
class Speaker {
public:
    Speaker();
    ~Speaker();
    Speaker(const Speaker&) = delete;
    Speaker& operator=(const Speaker&) = delete;

    void SetPaused(bool paused);  // It goes on where it has stopped.

private:
    std::optional<Mixer> mixer_;
    uint32_t device_ = 0;
    bool isPaused_ = true;  // As a device is opened.
};

}  // namespace gh
