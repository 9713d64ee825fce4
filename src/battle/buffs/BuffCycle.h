#pragma once

#include <cstdint>

namespace gh {

class BuffInstance;

// The turns until a buff's next periodic effect.
class BuffCycle {
public:
    enum class CYCLE_STATE { STOP = 0, FLOW = 1, FINISH = 2 };

    CYCLE_STATE State = CYCLE_STATE::STOP;
    int32_t CYCLE = 0;
    bool FIRST_DURATION = true;  // No turn has passed yet.

    void Set(const BuffInstance& instance);
    void SetClone(const BuffInstance& instance, const BuffCycle& source);
    void Reset();  // Stops it, with the row's cycle.
    void Go() { State = CYCLE_STATE::FLOW; }
    void Pass();

    bool IsSetBuff() const { return buff != nullptr; }
    bool IsFlowing() const { return State == CYCLE_STATE::FLOW; }
    bool IsFirst() const { return IsFlowing() && FIRST_DURATION; }

private:
    const BuffInstance* buff = nullptr;
};

}  // namespace gh
