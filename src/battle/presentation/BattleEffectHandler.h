#pragma once

#include "engine/scene/Component.h"

namespace gh {

// Plays a skill's effect in battle. It drives the clips of its object itself.
class BattleEffectHandler : public Component {};

}  // namespace gh
