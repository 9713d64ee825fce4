#pragma once

#include <optional>

#include "engine/scene/Component.h"

namespace gh {

// What is below its object is neither drawn nor touched outside the object's rectangle:  rect 600x400 mask
class Mask : public Component {
public:
    // What the enabled masks above an object leave of the world; none when there is no such mask.
    static std::optional<Rect> Above(const GameObject& object);

    float margin = 0;  // So far beyond the rectangle is let through too.

    void OnAdded() override;
};

}  // namespace gh
