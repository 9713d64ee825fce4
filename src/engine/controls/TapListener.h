#pragma once

#include <functional>

namespace gh {

// Hears of every tap that is about to do something. There is one listener.
void ListenToTaps(std::function<void()> listener);

}  // namespace gh
