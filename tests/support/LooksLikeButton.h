#pragma once

#include "engine/controls/Button.h"
#include "features/heroes/UnitIcon.h"

namespace gh {

// A backdrop only keeps touches from what it covers, and an icon's place may be empty.
inline bool LooksLikeButton(const Control& control) {
    constexpr float kBackdrop = 3000;
    const auto* button = dynamic_cast<const Button*>(&control);
    return button && button->IsShown() && button->color.a > 0 && button->Size().x <= kBackdrop &&
           !control.Object().GetComponent<UnitIcon>();
}

// Whether a touch does nothing to what looks like a button.
inline bool IsIdleButton(const Control& control) {
    return LooksLikeButton(control) && control.onInput.IsEmpty() && control.onChange.IsEmpty() &&
           control.onDragDrop.IsEmpty() && !control.refusal &&
           dynamic_cast<const Button&>(control).methodToInvoke.empty();
}

}  // namespace gh
