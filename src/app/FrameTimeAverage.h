#pragma once

#include <array>
#include <cstddef>

namespace gh {

// The mean real time of the last 30 frames, by which battle figures move smoothly although frames differ.
class FrameTimeAverage {
public:
    static constexpr float kFirstMean = 1.f / 30;

    FrameTimeAverage() { times_.fill(kFirstMean); }

    void Add(float seconds);
    float Mean() const;

    // Keeps the frames of a pause out of the mean.
    void Suspend() { kept_ = Mean(); }
    void Resume() { times_.fill(kept_); }

private:
    std::array<float, 30> times_;
    size_t oldest_ = 0;
    float kept_ = kFirstMean;
};

}  // namespace gh
