#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace gh {

class Animation;

// Keeps the clips under its object at the speed of real time while the game runs faster or slower. It knows the players
// that were active when it woke.
class IgnoreTimeAni : public Component {
public:
    static void SetAniSpeedOfAll();  // For whoever changes the time scale.

    void SetAniSpeed();  // Of each player's default clip.
    void SetAniSpeedByName(std::string_view clipName);

    void Awake() override;
    void OnEnable() override { SetAniSpeed(); }

private:
    std::vector<Ref<Animation>> animArray;
};

}  // namespace gh
