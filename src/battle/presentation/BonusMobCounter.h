#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// Counts the turns that are left for beating a bonus monster.
class BonusMobCounter : public Component {
public:
    void SetVisible(bool visible) { Pending("BonusMobCounter::SetVisible", visible); }
};

}  // namespace gh
