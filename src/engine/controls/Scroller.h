#pragma once

#include <optional>

#include "engine/controls/Control.h"

namespace gh {

// A window whose content a finger moves, also from a control inside it. Its own touch area catches the touches on its
// empty parts and never covers its content. It moves in real time, so also while the game stands still.
class Scroller : public Component, public Control {
public:
    using Component::Object;

    float deceleration = 0.4f;  // Greater stops flung content sooner.

    // The one that a touch on this object moves: on the object itself, or else around it.
    static Scroller* At(const GameObject& object);
    virtual Scroller* Outer() const;  // Gets the drags across its axis.

    virtual Rect Window() const = 0;  // In its object's space.
    virtual bool FollowsTouches() const { return IsActiveAndEnabled() && AcceptsInput(); }
    virtual bool MovesAlong(Vector2 direction) const = 0;

    // How far the content reaches beyond the window's two ends: above or to the left, and below or to the right.
    struct Overhang {
        float before = 0, after = 0;
    };
    virtual Overhang ContentOverhang() const = 0;

    virtual void StopMovement() = 0;  // Of content that was flung.

    // Steps are the finger's, in its object's space, one each frame.
    virtual void BeginDrag() = 0;
    virtual void Drag(Vector2 step) = 0;
    virtual void EndDrag() = 0;
    // At once and no farther than the ends: for the wheel, and for bringing something into view.
    virtual void Shift(Vector2 step) = 0;

    Component& AsComponent() final { return *this; }
    void Fields(FieldList& field) override;

protected:
    // Call it when the window has changed. A touch area that was given a size of its own keeps that.
    void FitTouchArea();

private:
    static Scroller* Around(const GameObject& object);

    std::optional<Vector2> fittedSize_;
};

}  // namespace gh
