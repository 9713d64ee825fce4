#pragma once

#include <cstdint>

#include "ui/ScreenPart.h"

namespace gh {

// How many stacks of a buff a developer casts: a number with a button for one more and for one less, which stands on
// the child "Stack".
class GHC_BuffCheat : public ScreenComponent<> {
public:
    int32_t stack = 0;

    void Init(int32_t stackCount, int32_t stackMaxCount);  // Without any, it is hidden.

private:
    void Set(int32_t count);
};

}  // namespace gh
