/*
 * Keeps a buff's stack count between the row's maximum and, when stacks are used, zero. Adding and
 * using need a bound instance with a row; otherwise they do nothing.
 */
#include "battle/buffs/BuffStack.h"

#include <algorithm>

#include "battle/buffs/BuffInstance.h"
#include "data/schema/BuffRows.h"

namespace gh {

void BuffStack::Set(const BuffInstance& instance) {
    buffInstance = &instance;
    stackCount = 0;
    StackMaxCount = instance.Row().stack_max;
}

void BuffStack::SetClone(const BuffInstance& instance, const BuffStack& source) {
    *this = source;
    // The assignment copied the source's pointer, so the clone must be bound to its own instance.
    buffInstance = &instance;
    stackLock = false;
}

const Buff* BuffStack::Row() const {
    return buffInstance ? buffInstance->RSC() : nullptr;
}

bool BuffStack::IsStackBuff() const {
    const Buff* row = Row();
    return row && row->stack > 0;
}

void BuffStack::SetStackCount(int32_t count) {
    // With a maximum of 5, adding 4 to 3 stacks gives 5; the surplus is lost.
    stackCount = std::min(count, StackMaxCount);
}

void BuffStack::Pass(int32_t count) {
    if (Row()) SetStackCount(stackCount + count);
}

void BuffStack::Use(int32_t count) {
    // Using 3 of 2 stacks leaves 0, not -1.
    if (Row()) stackCount = std::max(stackCount - count, 0);
}

}  // namespace gh
