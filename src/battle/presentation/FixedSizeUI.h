#pragma once

#include "engine/scene/Component.h"

namespace gh {

// A label of the interface that stays over something in the world, whatever the zoom.
class FixedSizeUI : public Component {
public:
    Ref<GameObject> targetObject;  // Without one the label stays where it is.
    float addx = 0, addy = 0, addz = 0;

    void UpdateUI(Vector3 target);
};

}  // namespace gh
