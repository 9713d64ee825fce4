#pragma once

#include <cstdint>
#include <functional>

#include "ui/ScreenPart.h"

namespace gh {

// How many of something: from 1 up to a limit, with a button for one less and for one more.
//
//     Points   .stepper      Get<AmountStepper>("Points").Choose(limit, [this](int32_t points) { ShowPrice(points); });
class AmountStepper : public ScreenComponent<> {
public:
    using Listener = std::function<void(int32_t)>;

    void Choose(int32_t limit, Listener listener);  // Anew at 1. The listener hears of that too.
    int32_t Amount() const { return amount_; }

private:
    void Set(int32_t amount);

    int32_t amount_ = 1, limit_ = 1;
    Listener listener_;
};

}  // namespace gh
