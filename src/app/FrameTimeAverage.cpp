#include "app/FrameTimeAverage.h"

#include <numeric>

namespace gh {

void FrameTimeAverage::Add(float seconds) {
    times_[oldest_] = seconds;
    oldest_ = (oldest_ + 1) % times_.size();
}

float FrameTimeAverage::Mean() const {
    return static_cast<float>(std::accumulate(times_.begin(), times_.end(), 0.0) / times_.size());
}

}  // namespace gh
