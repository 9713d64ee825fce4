#pragma once

#include "engine/input/Finger.h"
#include "engine/words/TextView.h"
#include "support/GameTest.h"

namespace gh {

// The game on a screen that shows one unit a pixel, for widgets that are seen and touched in its middle.
class WidgetTest : public GameTest {
protected:
    WidgetTest();

    static GameObject& Show(std::string_view templateText);
};

}  // namespace gh
