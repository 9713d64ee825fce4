#pragma once

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/view/BoxCollider.h"

namespace gh {

class Control;

// A press belongs to its control: DRAG and the three ways of lifting go to it, wherever the pointer is.
enum class PointerEvent {
    NO_CHANGE,  // Each frame in which the pointer rests on the control.
    PRESS,
    RELEASE,  // Lifted over the control, but no tap.
    TAP,      // Lifted over the control without having left the tap distance.
    MOVE,     // A mouse moves over the control without being pressed.
    MOVE_OFF,
    RELEASE_OFF,  // Lifted outside the control.
    DRAG,
};

// What an input handler is told. Code that calls a handler itself need fill only the event and the target.
struct POINTER_INFO {
    PointerEvent event = PointerEvent::NO_CHANGE;
    Ref<Control> target;

    Vector2 pressPoint, point;  // In pixels.
    Vector2 delta;              // Since the last frame.
    Ray ray, previousRay;
    RaycastHit hit;

    bool IsTap() const { return event == PointerEvent::TAP; }
    bool IsLift() const { return IsTap() || event == PointerEvent::RELEASE || event == PointerEvent::RELEASE_OFF; }
};

enum class DragEvent { Begin, Update, EnterTarget, LeaveTarget, Cancelled, CancelDone, Dropped };

// What the handler of a draggable control is told.
struct DragInfo {
    DragEvent event = DragEvent::Begin;
    Ref<Control> dragged;
    Vector2 pressPoint, point;   // In pixels.
    Ref<GameObject> dropTarget;  // What lies under the pointer, or none.
    bool handled = false;        // Set it on Dropped, or the control goes back to its old place.
};

}  // namespace gh
