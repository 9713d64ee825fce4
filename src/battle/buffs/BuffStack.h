#pragma once

#include <cstdint>

namespace gh {

class BuffInstance;
struct Buff;

// How often a buff is stacked.
class BuffStack {
public:
    int32_t StackMaxCount = 0;

    void Set(const BuffInstance& instance);
    void SetClone(const BuffInstance& instance, const BuffStack& source);  // Without the lock.
    void Clear() { *this = {}; }

    bool IsStackBuff() const;
    int32_t StackCount() const { return stackCount; }
    void SetStackCount(int32_t count);  // Up to the maximum.
    void Pass(int32_t count);           // Adds stacks.
    void Use(int32_t count);

    bool StackLock() const { return stackLock; }
    void SetStackLock(bool lock) { stackLock = lock; }

private:
    const Buff* Row() const;

    const BuffInstance* buffInstance = nullptr;
    int32_t stackCount = 0;
    bool stackLock = false;
};

}  // namespace gh
