#pragma once

#include <cstddef>

namespace gh {

class AnimationClip;
struct AnimationEvent;

// A place in a clip, which hands out the events that it has passed one by one, so that a long frame skips none and a
// handler can interrupt between any two.
class Playhead {
public:
    double Time() const { return time_; }
    float Moment(const AnimationClip& clip) const;      // The time, and exactly the length from the end on.
    void Seek(const AnimationClip& clip, double time);  // The events before that time are left out.
    void Advance(double seconds);
    Playhead After(double seconds) const;

    const AnimationEvent* TakeDueEvent(const AnimationClip& clip);
    bool IsAtEnd(const AnimationClip& clip) const;
    double Quiet(const AnimationClip& clip) const;  // The clip's seconds up to its next event or its end.
    // Carries what is left of the frame into the next pass. Answers whether that pass may run in this frame too.
    bool BeginNextPass(const AnimationClip& clip);

    void OnEventInserted(size_t place);

private:
    double time_ = 0;
    size_t nextEvent_ = 0;
};

}  // namespace gh
