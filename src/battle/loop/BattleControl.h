#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// Switches for developers, set on an object of the scene.
class BattleControl : public Component {
public:
    bool SCREEN_CLEAR = false;  // Hides the developer displays.

    static BattleControl* Instance() {
        Pending("BattleControl::Instance");
        return nullptr;
    }
};

}  // namespace gh
