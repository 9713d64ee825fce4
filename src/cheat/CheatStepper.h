#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

// A number that buttons change by 1 and by 10. It has a lower limit only.
//
//     StatUp   .maker-stepper        Get("StatUp").GetOrAddComponent<CheatStepper>().Init(1);
class CheatStepper : public ScreenComponent<> {
public:
    void Init(int32_t least);
    void Set(int32_t value);
    int32_t Value() const { return value_; }

private:
    int32_t least_ = 0, value_ = 0;
};

}  // namespace gh
