#pragma once

#include <cstdint>

namespace gh {

class BuffInstance;

// The turns that a buff has left.
class BuffDuration {
public:
    enum class DURATION_STATE { STOP = 0, FLOW = 1, FINISH = 2, REMOVE = 3 };  // Run out; used up.

    DURATION_STATE State = DURATION_STATE::STOP;
    int32_t DURATION = 0;
    bool FIRST_DURATION = true;  // No turn has passed yet.

    void Set(BuffInstance& instance);
    void SetClone(BuffInstance& instance, const BuffDuration& source);
    void Reset();  // Stops it, with the row's duration.
    void Go() { State = DURATION_STATE::FLOW; }
    void Add(int32_t turns) { DURATION += turns; }
    void Pass();  // A stack buff does not run out by turns.
    void FinishBuff();
    void RemoveBuff();

    bool IsSetBuff() const { return buff != nullptr; }
    bool IsFlowing() const { return State == DURATION_STATE::FLOW; }
    bool IsFirst() const { return IsFlowing() && FIRST_DURATION; }

private:
    BuffInstance* buff = nullptr;
};

}  // namespace gh
