#pragma once

#include <cstdint>

namespace gh {

// The tab on which eggs hatch.
class EggHatchPanel {
public:
    static constexpr int32_t eventLimitTime = 86400;  // With less left, an event's countdown is red.
};

}  // namespace gh
