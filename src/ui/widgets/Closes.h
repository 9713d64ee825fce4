#pragma once

#include "engine/scene/Component.h"

namespace gh {

// Marks a button of a popup that does nothing but close it, so that the screen need not say so:
//
//     Cancel_Button   .button closes
//
// The style `.close` has it. What the screen binds to the button itself comes in its place.
class Closes : public Component {};

}  // namespace gh
