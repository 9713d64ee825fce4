#pragma once

#include "engine/scene/Component.h"

namespace gh {

// Runs the first scene: reads the keys and the device's preferences, shows the maker's splash, brings up the common
// scene and goes to the title.
class IntroManager : public Component {
public:
    static constexpr float kSplashSeconds = 1;

    void Start() override;

private:
    static Routine GoOnToTitle();
};

}  // namespace gh
