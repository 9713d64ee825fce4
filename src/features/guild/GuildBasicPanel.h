#pragma once

#include "engine/scene/Component.h"

namespace gh {

// Base of the guild popup's tabs.
class GuildBasicPanel : public Component {};

}  // namespace gh
