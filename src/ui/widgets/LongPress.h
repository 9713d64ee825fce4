#pragma once

namespace gh {

struct POINTER_INFO;

// Tells a finger that rests on a control from one that taps or drags it.
class LongPress {
public:
    // Give it every event of the control. Answers whether that is a tap; the lift after a long press is none.
    bool Follow(const POINTER_INFO& pointer);
    bool Advance();  // Each frame. Answers true once, when the press has become long.
    void End() { *this = {}; }

private:
    enum class State { Idle, Held, Fired };

    State state_ = State::Idle;
    float seconds_ = 0;
};

}  // namespace gh
