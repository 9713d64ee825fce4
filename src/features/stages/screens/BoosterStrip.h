#pragma once

#include <array>

#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class SpriteText;

// The running boosters at the foot of the world map, each with its factor and the time that it has left.
class BoosterStrip {
public:
    void Bind(const GameObject& holder);
    void Update(bool isShown) const;

private:
    struct Icon {
        Ref<GameObject> object;
        Ref<SpriteText> time, ratio;
    };

    std::array<Icon, 4> icons_;
};

}  // namespace gh
