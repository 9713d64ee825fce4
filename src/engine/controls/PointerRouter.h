#pragma once

#include <optional>

#include "engine/controls/Control.h"
#include "engine/controls/UIManager.h"

namespace gh {

class Scroller;

// Turns what the primary pointer does into the events of controls, the drags of lists, and drag and drop. The engine's
// own; the game reaches it through UIManager.
class PointerRouter {
public:
    explicit PointerRouter(const UIManager& manager) : manager_(manager) {}

    void Step();
    Control* Pressed() const;
    void CancelCarrying(const Control& control);

private:
    struct Press {
        Ref<Control> control;
        Ref<Camera> camera;
        Vector2 point;
        Ref<Scroller> scroller;  // The nearest at first; once it scrolls, the one that took the drag.
        bool isScrolling = false;
        bool withinTapDistance = true;
        bool isOver = true;
    };

    // A draggable control that follows the pointer.
    struct Carried {
        Ref<Control> control;
        Vector3 home;
        Vector2 pressPoint;
        Ref<GameObject> target;
    };

    void BeginPress();
    void HoldPress();
    void EndPress();
    void Interrupt();
    void Hover();
    void TurnWheel();

    void BeginScrolling();
    void Scroll(Vector2 from);
    void EndScrolling();

    void BeginCarrying();
    void Carry(Vector2 from);
    void Drop();
    bool Tell(const Carried& carried, DragEvent event) const;
    void PutBack(const Carried& carried) const;

    void Send(Control* control, PointerEvent event) const;

    const UIManager& manager_;
    Vector2 point_, lastPoint_;
    TouchHit hit_;  // Of this frame, while there is a press or a mouse.
    std::optional<Press> press_;
    std::optional<Carried> carried_;
    Ref<Control> hovered_;
};

}  // namespace gh
