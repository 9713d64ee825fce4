#include "engine/input/Finger.h"

#include "engine/base/Time.h"
#include "engine/controls/Area.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/view/Camera.h"

namespace gh::Finger {
namespace {

constexpr int kDragFrames = 8;
constexpr int kRestFrames = 8;
// Where a control is tried, in shares of each side, from its middle outwards.
constexpr float kProbes[] = {0.5f, 0.3f, 0.7f, 0.15f, 0.85f, 0.02f, 0.98f};

void RunQueue() {
    while (!InputQueue::IsEmpty()) StepFrame();
}

bool Serves(const InputCamera& input, const GameObject& object) {
    return input.camera && input.camera->IsActiveAndEnabled() && (input.mask & MaskOf(object.layer));
}

Rect OnScreen(const Camera& camera, const Rect& world, float z) {
    const auto project = [&](Vector2 corner) { return camera.WorldToScreenPoint({corner.x, corner.y, z}).XY(); };
    return Rect::Spanning(project(world.Min()), project(world.Max()));
}

std::string WhyInactive(const GameObject& object) {
    const GameObject* outermost = &object;
    for (const GameObject* above = &object; above; above = above->Parent()) {
        if (!above->ActiveSelf()) outermost = above;
    }
    const ListItem* row = outermost->GetComponent<ListItem>();
    if (row && row->List()) return "is scrolled out of view";
    return outermost == &object ? "is switched off" : "is switched off with " + outermost->Path();
}

// What keeps all touches from a control, wherever it lies; empty when nothing does.
std::string WhyDeaf(const GameObject& object, const Control* control) {
    if (object.IsDestroyed()) return "is destroyed";
    if (!control) return "has no control";
    if (!object.ActiveInHierarchy()) return WhyInactive(object);
    if (control->LetsTouchesThrough()) return "is hidden";
    if (!control->Collider() || !control->Collider()->Enabled()) return "has no touch area";
    if (UIManager::Instance().blockInput) return "is locked: all input is blocked";
    if (!control->AcceptsInput()) return "is disabled";
    if (Time::ExactRealtime() < UIManager::Instance().deafUntil) return "takes no touches yet";
    return {};
}

// A list is also reached through its rows.
bool Arrives(const TouchHit& hit, const Control& control) {
    if (hit.control == &control) return true;
    return hit.object && dynamic_cast<const Scroller*>(&control) && hit.object->IsChildOf(control.Object());
}

// Boxes have no holes: what lies before the middle and all corners of the area lies before the whole of it.
bool IsCoveredBy(const GameObject& cover, const Rect& area) {
    constexpr float kFirst = 0.02f, kLast = 0.98f;
    for (const auto [x, y] : {Vector2{kFirst, kFirst}, {kFirst, kLast}, {kLast, kFirst}, {kLast, kLast}}) {
        const Vector2 corner = area.Min() + Vector2{x * area.width, y * area.height};
        if (UIManager::Instance().Pick(corner).object != &cover) return false;
    }
    return true;
}

Reach LookThrough(const Camera& camera, const Control& control) {
    const Bounds box = control.Collider()->WorldBounds();
    if (Flat(box).IsEmpty()) return {{}, "has no size"};
    const Rect visible = *Overlap(Flat(box), control.TouchableArea());
    if (visible.IsEmpty()) return {{}, "is scrolled out of view"};
    const Rect area = OnScreen(camera, visible, box.center.z).Intersection(camera.PixelRect());
    if (area.IsEmpty()) return {{}, "is off screen"};

    const GameObject* cover = nullptr;
    for (const float y : kProbes) {
        for (const float x : kProbes) {
            const Vector2 point = area.Min() + Vector2{x * area.width, y * area.height};
            const TouchHit hit = UIManager::Instance().Pick(point);
            if (Arrives(hit, control)) return {point, {}, area};
            if (cover || !hit.object) continue;
            cover = hit.object;
            if (IsCoveredBy(*cover, area)) return {{}, "is covered by " + cover->Path()};
        }
    }
    return {{}, cover ? "is covered by " + cover->Path() : "is behind the camera"};
}

// From the outside in, so that each window is on the screen before its own content moves.
void BringIntoView(const GameObject& object, const Rect& local) {
    Scroller* scroller = object.Parent() ? object.Parent()->GetComponentInParent<Scroller>() : nullptr;
    if (!scroller) return;
    BringIntoView(scroller->Object(), scroller->Window());
    const Vector2 goal = RectIn(&scroller->Object(), object, local).Center();
    if (scroller->Window().Contains(goal) || !scroller->FollowsTouches()) return;
    scroller->Shift(scroller->Window().Center() - goal);
    StepFrame();
}

Rect LocalArea(const GameObject& object) {
    const BoxCollider* collider = object.GetComponent<BoxCollider>();
    return collider ? Flat(collider->LocalBox()) : Rect{};
}

Vector2 Demand(Target target, Scroll scroll) {
    if (scroll == Scroll::IntoView && !Look(target).point) BringIntoView(target.object, LocalArea(target.object));
    const Reach reach = Look(target);
    if (!reach.point) throw UnreachableError(target.object.Path() + " " + reach.obstacle);
    return *reach.point;
}

void Strike(KeyStroke stroke) {
    if (!UIManager::Instance().Focus()) throw UnreachableError("no field has the focus");
    InputQueue::Strike(std::move(stroke));
    RunQueue();
}

}  // namespace

Reach Look(Target target) {
    const Control* control = Control::On(target.object);
    if (std::string why = WhyDeaf(target.object, control); !why.empty()) return {{}, std::move(why)};

    Reach reach{{}, "is on a layer that takes no touches"};
    for (const InputCamera& input : UIManager::Instance().cameras) {
        if (!reach.point && Serves(input, target.object)) reach = LookThrough(*input.camera, *control);
    }
    return reach;
}

std::vector<Control*> ReachableControls() {
    std::vector<Control*> reachable;
    for (const GameObject* root : GameObject::Roots()) {
        const std::vector<Control*> below = ReachableControls(*root);
        reachable.insert(reachable.end(), below.begin(), below.end());
    }
    return reachable;
}

std::vector<Control*> ReachableControls(const GameObject& root) {
    std::vector<Control*> reachable;
    root.ForEachInChildren<Control>([&](Control& control) {
        if (Control::On(control.Object()) == &control && Look(control.Object()).point) reachable.push_back(&control);
    });
    return reachable;
}

Vector2 PointOf(Target target) {
    const Vector2 local = LocalArea(target.object).Center();
    const Vector3 world = target.object.LocalToWorld({local.x, local.y, 0});
    for (const InputCamera& input : UIManager::Instance().cameras) {
        if (Serves(input, target.object)) return input.camera->WorldToScreenPoint(world).XY();
    }
    const Camera* camera = Camera::TopmostSeeing(target.object.layer);
    if (!camera) throw UnreachableError("no camera sees " + target.object.Path());
    return camera->WorldToScreenPoint(world).XY();
}

void Tap(Target target, Scroll scroll) {
    TapAt(Demand(target, scroll));
}

void Press(Target target, Scroll scroll) {
    PressAt(Demand(target, scroll));
}

void Drag(Target target, Vector2 byPixels) {
    Press(target);
    CarryTo(Input::PointerPosition() + byPixels);
}

void DragOnto(Target target, Target goal) {
    const Vector2 point = PointOf(goal);
    Press(target);
    CarryTo(point);
}

void TapAt(Vector2 point) {
    PressAt(point);
    Lift();
}

void PressAt(Vector2 point) {
    if (Input::PrimaryHeld()) InputQueue::CancelTouch();
    InputQueue::Press(point);
    RunQueue();
}

void MoveTo(Vector2 point, int frames) {
    const Vector2 from = Input::PointerPosition();
    for (int frame = 1; frame <= frames; ++frame) {
        InputQueue::Move(frame == frames ? point : from + (point - from) * frame / frames);
        RunQueue();
    }
}

void MoveBy(Vector2 pixels, int frames) {
    MoveTo(Input::PointerPosition() + pixels, frames);
}

void CarryTo(Vector2 point) {
    MoveTo(point, kDragFrames);
    MoveTo(point, kRestFrames);
    Lift();
}

void Lift() {
    InputQueue::Lift();
    RunQueue();
}

void Type(std::string_view text) {
    Strike({KeyStroke::Key::Text, std::string(text)});
}

void Erase(int characters) {
    for (int i = 0; i < characters; ++i) Strike({KeyStroke::Key::Erase});
}

void Done() {
    Strike({KeyStroke::Key::Done});
}

void Back() {
    InputQueue::PressBackKey();
    RunQueue();
}

}  // namespace gh::Finger
