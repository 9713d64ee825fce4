#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace gh {

class Control;

// A finger cannot do what it was asked to; the message tells why.
class UnreachableError : public Error {
public:
    using Error::Error;
};

// A player's hand for tests and tools. It acts through the input queue, so it reaches only what a player would, and it
// steps the frames that its acts take: call it between frames.
//
//     Finger::Tap(popup.Get("Close"));
//     Finger::Tap(list.Item(40)->Object(), Finger::Scroll::IntoView);
namespace Finger {

// An object with a control on it, named by itself or by one of its components.
struct Target {
    Target(const GameObject& target) : object(target) {}
    Target(const std::derived_from<Component> auto& target) : object(target.Object()) {}

    const GameObject& object;
};

enum class Scroll { Never, IntoView };

// --- Looking

// A screen point at which a touch arrives at the control, or what keeps it away: "is covered by Popup/BACK_CLICK".
struct Reach {
    std::optional<Vector2> point;
    std::string obstacle;
    Rect area;  // In pixels, of a control that is reached.
};

Reach Look(Target target);
std::vector<Control*> ReachableControls();                        // In tree order.
std::vector<Control*> ReachableControls(const GameObject& root);  // Below it.
// The middle of any object on the screen, whether a touch there arrives or not.
Vector2 PointOf(Target target);

// --- On controls. Each raises an UnreachableError when the control cannot be reached.

void Tap(Target target, Scroll scroll = Scroll::Never);
void Press(Target target, Scroll scroll = Scroll::Never);  // And stays down.
void Drag(Target target, Vector2 byPixels);                // Comes to rest before it lifts, so nothing is flung.
void DragOnto(Target target, Target goal);

// --- On the screen

void TapAt(Vector2 point);
void PressAt(Vector2 point);
void MoveTo(Vector2 point, int frames = 1);
void MoveBy(Vector2 pixels, int frames = 1);
void CarryTo(Vector2 point);  // Moves there, comes to rest and lifts.
void Lift();

// --- Keys. Those of the keyboard raise an UnreachableError when no field has the focus.

void Type(std::string_view text);
void Erase(int characters = 1);
void Done();
void Back();

}  // namespace Finger
}  // namespace gh
