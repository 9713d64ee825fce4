/*
 * Follows the primary pointer through one Step a frame: it picks what lies under the pointer, then
 * begins, holds or ends a press, or hovers when a mouse is there and nothing is pressed. A press
 * that leaves the tap distance becomes a drag, which carries a draggable control or else scrolls a
 * list. Handlers run in the middle of these steps and may change the state, so carried_ is copied
 * or emptied before they are told of a move or an end. press_ must outlive the last event of its
 * press, because Send takes the camera and the scrolling flag from it.
 */
#include "engine/controls/PointerRouter.h"

#include <utility>

#include "engine/base/Time.h"
#include "engine/controls/Scroller.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"

namespace gh {
namespace {

constexpr float kUnitsPerNotch = 100;
constexpr int kMostNestedScrollers = 8;  // Lists can name each other as outer.

// The point of the object's own plane that lies under a screen point.
Vector3 PointOnPlane(const Camera& camera, const GameObject& object, Vector2 point) {
    // When the ray misses the plane, the object's position stands in, so two points that both miss
    // lie no distance apart and the drag rests.
    const Ray ray = camera.ScreenPointToRay(point);
    const auto distance = ray.DistanceToPlane(object.Rotation() * Vector3{0, 0, -1}, object.Position());
    return distance ? ray.PointAt(*distance) : object.Position();
}

// The innermost that can move that way; failing that, the innermost that follows touches at all.
Scroller* ScrollerFor(Scroller* innermost, Vector2 way) {
    Scroller* fallback = nullptr;
    Scroller* scroller = innermost;
    for (int depth = 0; scroller && depth < kMostNestedScrollers; ++depth, scroller = scroller->Outer()) {
        if (!scroller->FollowsTouches()) continue;
        if (scroller->MovesAlong(way)) return scroller;
        if (!fallback) fallback = scroller;
    }
    return fallback;
}

}  // namespace

void PointerRouter::Step() {
    // Kept up to date even while input is blocked, so that the first step afterwards does not span
    // the whole blocked time.
    lastPoint_ = std::exchange(point_, Input::PointerPosition());
    if (manager_.blockInput) return Interrupt();

    const bool isPointing = press_ || Input::PrimaryWentDown() || Input::MousePresent() || Input::Wheel() != 0;
    hit_ = isPointing ? manager_.Pick(point_) : TouchHit{};
    if (Input::Wheel() != 0 && !press_) TurnWheel();

    if (Input::PrimaryWentDown()) {
        BeginPress();
    } else if (press_) {
        // The frame in which a press begins does not get here, so a touch that is down and up
        // within one frame ends in the next.
        HoldPress();
        if (!Input::PrimaryHeld()) EndPress();
    } else if (Input::MousePresent() && !Input::PrimaryHeld()) {
        Hover();
    }
}

Control* PointerRouter::Pressed() const {
    return press_ && press_->isOver && !press_->isScrolling ? press_->control.get() : nullptr;
}

// --- Presses

void PointerRouter::BeginPress() {
    if (hovered_ != hit_.control) Send(hovered_, PointerEvent::MOVE_OFF);
    hovered_ = nullptr;
    // What the same touch has brought up, by skipping a show, is not pressed by it.
    if (!hit_.object || hit_.object != manager_.Touched() || Time::ExactRealtime() < manager_.deafUntil) return;
    lastPoint_ = point_;
    press_ = {hit_.control, hit_.camera, point_, Scroller::At(*hit_.object)};
    if (press_->scroller) press_->scroller->StopMovement();
    Send(press_->control, PointerEvent::PRESS);
}

void PointerRouter::HoldPress() {
    const bool hasMoved = point_ != lastPoint_;
    // True in one frame of a press at most, since withinTapDistance is cleared with it. After
    // Interrupt has cleared it, a press that is still held starts no drag.
    const bool becomesDrag = press_->withinTapDistance && (point_ - press_->point).Length() > manager_.tapDistance;
    if (becomesDrag) press_->withinTapDistance = false;
    if (hasMoved) {
        Send(press_->control, PointerEvent::DRAG);
    } else if (Input::PrimaryHeld()) {
        Send(press_->control, PointerEvent::NO_CHANGE);
    }

    if (becomesDrag) BeginCarrying();
    // A handler that cancels at Begin leaves carried_ empty, and the same movement then goes to
    // the list.
    if (becomesDrag && !carried_) BeginScrolling();
    // What is dragged catches up with the finger, so that the point that was pressed stays under it.
    const Vector2 from = becomesDrag ? press_->point : lastPoint_;
    if (carried_) Carry(from);
    // The frame of the lift is no rest, which would take the speed out of a fling.
    if (press_->isScrolling && (hasMoved || Input::PrimaryHeld())) Scroll(from);

    const bool isOver = carried_ || press_->isScrolling || hit_.control == press_->control;
    // Goes out once for each leaving. A pointer that comes back sets isOver again without an
    // event, and its press can still end as a tap.
    if (std::exchange(press_->isOver, isOver) && !isOver) Send(press_->control, PointerEvent::MOVE_OFF);
}

void PointerRouter::EndPress() {
    // Cleared before the event, so Pressed() already answers none inside the handler.
    const bool isOver = std::exchange(press_->isOver, false) && !Input::PrimaryWasCanceled();
    const PointerEvent onControl = press_->withinTapDistance ? PointerEvent::TAP : PointerEvent::RELEASE;
    Send(press_->control, isOver ? onControl : PointerEvent::RELEASE_OFF);
    // Only after the event, because Send reaches a row that is switched off only while isScrolling
    // is set.
    EndScrolling();
    if (carried_) Drop();
    press_.reset();
}

// Nothing stays in the hand, and the press can no longer become a tap.
void PointerRouter::Interrupt() {
    hovered_ = nullptr;
    if (!press_) return;
    press_->withinTapDistance = false;
    EndScrolling();
    // Send is mute while input is blocked, but Tell is not, so the carried control still learns of
    // its return.
    if (carried_) PutBack(*std::exchange(carried_, std::nullopt));
    if (!Input::PrimaryHeld()) press_.reset();
}

void PointerRouter::Hover() {
    const Ref<Control> left = std::exchange(hovered_, hit_.control);
    if (left != hovered_) Send(left, PointerEvent::MOVE_OFF);
    Send(hovered_, point_ == lastPoint_ ? PointerEvent::NO_CHANGE : PointerEvent::MOVE);
}

// A row that has scrolled out of its window still learns how its press ends.
void PointerRouter::Send(Control* control, PointerEvent event) const {
    if (!control || control->AsComponent().IsDestroyed() || manager_.blockInput) return;
    if (!control->Object().ActiveInHierarchy() && !(press_ && press_->isScrolling)) return;

    POINTER_INFO pointer{event, control, point_, point_, point_ - lastPoint_};
    pointer.hit = hit_.ray;
    if (const Camera* camera = press_ ? press_->camera.get() : hit_.camera) {
        pointer.ray = camera->ScreenPointToRay(point_);
        pointer.previousRay = camera->ScreenPointToRay(lastPoint_);
    }
    if (press_) pointer.pressPoint = press_->point;
    Guarded("a pointer event", [&] { control->OnInput(pointer); });
}

// --- Lists

void PointerRouter::TurnWheel() {
    Scroller* nearest = hit_.object ? Scroller::At(*hit_.object) : nullptr;
    Scroller* scroller = ScrollerFor(nearest, {0, 1});
    if (!scroller) return;
    const float length = Input::Wheel() * kUnitsPerNotch;
    // A Wheel() of 1 shifts a list that moves vertically by {0, -100}, and one that does not by
    // {100, 0}.
    scroller->Shift(scroller->MovesAlong({0, 1}) ? Vector2{0, -length} : Vector2{length, 0});
}

void PointerRouter::BeginScrolling() {
    // Chosen once, by the way from the press point; a later turn of the finger does not change the
    // list.
    press_->scroller = ScrollerFor(press_->scroller, point_ - press_->point);
    press_->isScrolling = press_->scroller;
    if (press_->scroller) press_->scroller->BeginDrag();
}

void PointerRouter::Scroll(Vector2 from) {
    Scroller* scroller = press_->scroller;
    if (!scroller || !press_->camera || !scroller->FollowsTouches()) return;
    const GameObject& object = scroller->Object();
    const auto local = [&](Vector2 point) { return object.WorldToLocal(PointOnPlane(*press_->camera, object, point)); };
    scroller->Drag((local(point_) - local(from)).XY());
}

void PointerRouter::EndScrolling() {
    // The exchange makes a second call do nothing, as when Interrupt runs in each blocked frame,
    // so EndDrag comes once.
    if (std::exchange(press_->isScrolling, false) && press_->scroller) press_->scroller->EndDrag();
}

// --- Drag and drop. The handler may cancel the drag or destroy the control at any event.

void PointerRouter::BeginCarrying() {
    Control* control = press_->control;
    if (!control || !control->draggable || !control->AcceptsInput() || !control->Object().ActiveInHierarchy()) return;
    carried_ = {control, control->Object().localPosition, press_->point};
    Tell(*carried_, DragEvent::Begin);
}

void PointerRouter::Carry(Vector2 from) {
    Carried carried = *carried_;
    if (!carried.control || !carried.control->Object().ActiveInHierarchy() || !press_->camera) {
        carried_.reset();
        return PutBack(carried);
    }
    if (from == point_) return;
    GameObject& object = carried.control->Object();
    const Camera& camera = *press_->camera;
    // Adds only the way between the two points, so the control keeps its distance from the finger:
    // at x 5, with points at 7 and then 9, it goes to 7.
    object.SetPosition(object.Position() + PointOnPlane(camera, object, point_) - PointOnPlane(camera, object, from));

    if (GameObject* target = manager_.Pick(point_, &object).object; target != carried.target) {
        if (carried.target) Tell(carried, DragEvent::LeaveTarget);
        if (!carried_) return;
        carried_->target = carried.target = target;
        if (target) Tell(carried, DragEvent::EnterTarget);
    }
    if (carried_) Tell(carried, DragEvent::Update);
}

void PointerRouter::Drop() {
    const Carried carried = *std::exchange(carried_, std::nullopt);
    if (Input::PrimaryWasCanceled() || !Tell(carried, DragEvent::Dropped)) PutBack(carried);
}

void PointerRouter::CancelCarrying(const Control& control) {
    if (carried_ && carried_->control == &control) PutBack(*std::exchange(carried_, std::nullopt));
}

void PointerRouter::PutBack(const Carried& carried) const {
    Tell(carried, DragEvent::Cancelled);
    // Asked again, since the handler of Cancelled may have destroyed the control. home is a local
    // position, so it holds even if the parent has moved.
    if (carried.control) carried.control->Object().localPosition = carried.home;
    Tell(carried, DragEvent::CancelDone);
}

// Answers whether the event was handled.
bool PointerRouter::Tell(const Carried& carried, DragEvent event) const {
    DragInfo drag{event, carried.control, carried.pressPoint, point_, carried.target};
    if (Control* control = drag.dragged) control->onDragDrop.Call(control->AsComponent(), drag);
    return drag.handled;
}

}  // namespace gh
