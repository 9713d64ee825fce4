#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// The countdown to the tower's next reset.
class TowerDungeonTimer : public Component {
public:
    void StartTimer() { Pending("TowerDungeonTimer::StartTimer"); }
    void StopTimer() { Pending("TowerDungeonTimer::StopTimer"); }
};

}  // namespace gh
