#pragma once

#include "engine/base/Pending.h"

namespace gh {

class GameObject;

// The pointer with which a tutorial shows the player where to look or tap.
class DungeonGuidePopupState {
public:
    enum class GUIDE_TYPE { CircleArrow = 1 };

    static void ClickAnywhereGuide(GameObject* target, float offsetX, float offsetY, GUIDE_TYPE type) {
        Pending("DungeonGuidePopupState::ClickAnywhereGuide", target, offsetX, offsetY, type);
    }
};

}  // namespace gh
