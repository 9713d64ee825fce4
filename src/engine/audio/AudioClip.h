#pragma once

#include <atomic>
#include <future>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/audio/Score.h"

namespace gh {

// A sound. Its samples are made when somebody first hears it.
class AudioClip : public Asset {
public:
    float length = 0;  // Seconds.
    Score score;

    // Has the samples made aside, as a track takes longer than a frame.
    void Prepare();
    void WaitUntilPrepared() const;
    // None until they are there. Any thread may ask.
    const std::vector<float>* Samples() const { return isPrepared_ ? &samples_ : nullptr; }

private:
    std::vector<float> samples_;
    std::atomic<bool> isPrepared_ = false;
    std::future<void> preparation_;  // Its end waits for the other thread, so it stands last.
};

}  // namespace gh
