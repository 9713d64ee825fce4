#pragma once

#include "engine/base/Ref.h"

namespace gh {

class GameObject;

// The scene objects and the pooled assets of one battle.
class BattleBundle {
public:
    Ref<GameObject> BattleRootObject;  // Holds the HUD and the map.
};

}  // namespace gh
