#pragma once

#include "engine/base/Math.h"

namespace gh {

// The colour in which a text is drawn that asks for this one. Templates, code, data and servers may ask for any; shown
// is the one of "$texts" in content/ui/Styles.txt that looks most like it. So a colour says the same on every screen.
Color TextColorFor(Color asked);

}  // namespace gh
