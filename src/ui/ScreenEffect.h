#pragma once

#include <string_view>

#include "engine/scene/GameObject.h"

namespace gh {

// Plays a template of "Prefabs/UIEffect/" in front of a place of the screen. None when the template is missing. The
// effect stays until it is destroyed.
Ref<GameObject> PlayScreenEffect(GameObject& place, std::string_view path, float depth = -10);

}  // namespace gh
