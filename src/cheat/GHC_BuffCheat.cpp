/*
 * Keeps stack and its label in step by sending each change through Set; up stops at the given
 * maximum, down at 1.
 */
#include "cheat/GHC_BuffCheat.h"

#include <algorithm>

namespace gh {

void GHC_BuffCheat::Init(int32_t stackCount, int32_t stackMaxCount) {
    SetActive("Stack", stackCount > 0);
    BindClick("Stack/UP", [this, stackMaxCount] { Set(std::min(stack + 1, stackMaxCount)); });
    BindClick("Stack/Down", [this] { Set(std::max(stack - 1, 1)); });
    Set(stackCount);
}

void GHC_BuffCheat::Set(int32_t count) {
    stack = count;
    SetText("Stack/Text", std::to_string(stack));
}

}  // namespace gh
