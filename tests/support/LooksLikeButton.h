#pragma once

#include "engine/controls/Button.h"
#include "engine/controls/RadioButton.h"
#include "features/heroes/UnitIcon.h"

namespace gh {

// A backdrop only keeps touches from what it covers, and an icon's place may be empty.
inline bool LooksLikeButton(const Control& control) {
    constexpr float kBackdrop = 3000;
    const auto* button = dynamic_cast<const Button*>(&control);
    return button && button->IsShown() && button->color.a > 0 && button->Size().x <= kBackdrop &&
           !control.Object().GetComponent<UnitIcon>();
}

// Whether a touch does nothing to what looks like a button or a tab.
inline bool IsIdleButton(const Control& control) {
    const auto* button = dynamic_cast<const Button*>(&control);
    return (button ? LooksLikeButton(control) && button->methodToInvoke.empty()
                   : dynamic_cast<const RadioButton*>(&control) != nullptr) &&
           control.onInput.IsEmpty() && control.onChange.IsEmpty() && control.onDragDrop.IsEmpty() && !control.refusal;
}

}  // namespace gh
