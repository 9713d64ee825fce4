#include "engine/input/Input.h"

#include <algorithm>
#include <deque>
#include <utility>
#include <vector>

#include "engine/base/PerRun.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/scene/Frame.h"

namespace gh {
namespace {

struct Act {
    enum class Kind { Press, Move, Lift, Cancel, Wheel, Key, Back };

    Kind kind;
    int finger = 0;
    Vector2 point;
    float notches = 0;
    KeyStroke stroke;
};

bool IsOver(const Touch& touch) {
    return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled;
}

class InputState {
public:
    InputState() {
        AddFrameHook(FramePhase::Begin, [this] { TakeOver(); });
    }

    Touch* TouchOf(int finger) {
        const auto found = std::ranges::find(touches, finger, &Touch::finger);
        return found == touches.end() ? nullptr : &*found;
    }

    bool PrimaryIs(TouchPhase phase) {
        const Touch* primary = TouchOf(0);
        return primary && primary->phase == phase;
    }

    std::deque<Act> queue;
    std::vector<Touch> touches;
    Vector2 pointer, pressPoint;
    double pressTime = 0, lastAct = -1e9;
    bool isRepeated = false;
    float wheel = 0;
    KeyStroke stroke;
    bool backKey = false;
    bool isLiftSwallowed = false;
    bool mousePresent = false;

private:
    void TakeOver() {
        std::erase_if(touches, IsOver);
        for (Touch& touch : touches) touch.phase = TouchPhase::Stationary;
        wheel = 0;
        stroke = {};
        backKey = isLiftSwallowed = false;

        for (bool goesOn = true; goesOn && !queue.empty(); queue.pop_front()) {
            Act& act = queue.front();
            goesOn = act.kind == Act::Kind::Move || act.kind == Act::Kind::Wheel;
            Apply(act);
        }
    }

    void NotePress(Vector2 point) {
        constexpr double kDoubleTap = 0.35;
        const float nearby = static_cast<float>(Screen::Height()) / 20;
        const double now = Time::ExactRealtime();
        isRepeated = now - pressTime < kDoubleTap && (point - pressPoint).Length() < nearby;
        pressTime = now;
        pressPoint = point;
    }

    void Apply(Act& act) {
        Touch* touch = TouchOf(act.finger);
        switch (act.kind) {
            case Act::Kind::Press:
                if (!touch && act.finger == 0) NotePress(act.point);
                if (!touch) touch = &touches.emplace_back(Touch{act.finger, TouchPhase::Began, act.point});
                [[fallthrough]];
            case Act::Kind::Move:
                if (act.finger == 0) pointer = act.point;
                if (touch && std::exchange(touch->position, act.point) != act.point) touch->phase = TouchPhase::Moved;
                break;
            case Act::Kind::Lift:
            case Act::Kind::Cancel:
                if (touch) touch->phase = act.kind == Act::Kind::Lift ? TouchPhase::Ended : TouchPhase::Canceled;
                if (act.finger == 0) lastAct = Time::ExactRealtime();
                break;
            case Act::Kind::Wheel: wheel += act.notches; break;
            case Act::Kind::Key: stroke = std::move(act.stroke); break;
            case Act::Kind::Back:
                backKey = true;
                lastAct = Time::ExactRealtime();
                break;
        }
    }
};

InputState& State() {
    return PerRun<InputState>();
}

}  // namespace

bool Input::MousePresent() {
    return State().mousePresent;
}

void Input::SetMousePresent(bool present) {
    State().mousePresent = present;
}

bool Input::PrimaryWentDown() {
    return State().PrimaryIs(TouchPhase::Began);
}

bool Input::PrimaryHeld() {
    const Touch* primary = State().TouchOf(0);
    return primary && !IsOver(*primary);
}

bool Input::PrimaryWentUp() {
    return !State().isLiftSwallowed && State().PrimaryIs(TouchPhase::Ended);
}

bool Input::PrimaryWasCanceled() {
    return State().isLiftSwallowed || State().PrimaryIs(TouchPhase::Canceled);
}

double Input::SecondsIdle() {
    return Time::ExactRealtime() - State().lastAct;
}

void Input::SwallowLift() {
    State().isLiftSwallowed = true;
}

Vector2 Input::PointerPosition() {
    return State().pointer;
}

bool Input::IsRepeatedTouch() {
    return State().isRepeated;
}

std::span<const Touch> Input::Touches() {
    return MousePresent() ? std::span<const Touch>() : State().touches;
}

int Input::TouchCount() {
    return static_cast<int>(Touches().size());
}

float Input::Wheel() {
    return State().wheel;
}

const KeyStroke& Input::Stroke() {
    return State().stroke;
}

bool Input::BackKeyWentDown() {
    return State().backKey;
}

void Input::SwallowBackKey() {
    State().backKey = false;
}

void InputQueue::Open() {
    State();
}

void InputQueue::Press(Vector2 point, int finger) {
    State().queue.push_back({Act::Kind::Press, finger, point});
}

void InputQueue::Move(Vector2 point, int finger) {
    State().queue.push_back({Act::Kind::Move, finger, point});
}

void InputQueue::Lift(int finger) {
    State().queue.push_back({Act::Kind::Lift, finger});
}

void InputQueue::CancelTouch(int finger) {
    State().queue.push_back({Act::Kind::Cancel, finger});
}

void InputQueue::TurnWheel(float notches) {
    State().queue.push_back({.kind = Act::Kind::Wheel, .notches = notches});
}

void InputQueue::Strike(KeyStroke stroke) {
    State().queue.push_back({.kind = Act::Kind::Key, .stroke = std::move(stroke)});
}

void InputQueue::PressBackKey() {
    State().queue.push_back({Act::Kind::Back});
}

bool InputQueue::IsEmpty() {
    return State().queue.empty();
}

}  // namespace gh
