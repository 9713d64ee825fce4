#pragma once

namespace gh {

// How content moves along one axis under a finger and after it. An offset runs from 0 to the limit.
class ScrollMotion {
public:
    // Past the ends the content follows the finger less and less, and never by more than the window's length.
    float Drag(float offset, float step, float limit, float window);
    // One frame without a finger: the content runs out, and comes back when it is past an end.
    float Coast(float offset, float limit, float deceleration);

    float RestingOffset(float offset, float deceleration) const;  // Where it would run out without ends.
    bool IsMoving() const { return speed_ != 0; }
    void Stop() { speed_ = 0; }

private:
    float speed_ = 0;  // Units a real second.
};

}  // namespace gh
