/*
 * Finds the scroller that a touch on an object belongs to, and fits a scroller's touch area to its
 * window. At prefers the object's own scroller, while Outer looks only around it.
 */
#include "engine/controls/Scroller.h"

#include "engine/controls/ScrollList.h"
#include "engine/scene/FieldList.h"

namespace gh {

Scroller* Scroller::At(const GameObject& object) {
    Scroller* own = object.GetComponent<Scroller>();
    return own ? own : Around(object);
}

// A list hears only of the controls that its rows have collected.
Scroller* Scroller::Around(const GameObject& object) {
    Scroller* around = object.Parent() ? object.Parent()->GetComponentInParent<Scroller>() : nullptr;
    if (!dynamic_cast<ScrollList*>(around)) return around;
    const Control* control = Control::On(object);
    // A control without a row gets none at all; the search does not go on beyond the list.
    return control && control->Row() ? around : nullptr;
}

Scroller* Scroller::Outer() const {
    return Around(Object());
}

void Scroller::FitTouchArea() {
    BoxCollider* area = Collider();
    // A size other than the one last written here was set elsewhere and stays. The first call has
    // nothing to compare and fits the area.
    if (!area || (fittedSize_ && *fittedSize_ != area->Size().XY())) return;
    const Rect window = Window();
    area->SetCenter({window.Center().x, window.Center().y, 0});
    area->SetSize({window.width, window.height, 0});
    fittedSize_ = window.Size();
}

void Scroller::Fields(FieldList& field) {
    ControlFields(field);
    field("deceleration", deceleration);
    field.Copied(fittedSize_);
}

}  // namespace gh
