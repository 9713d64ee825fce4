#pragma once

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// The model of a hero, an enemy or a summon.
class UnitActor : public Component {
public:
    void StopAnimation() { Pending("UnitActor::StopAnimation"); }
    void DestoryAsset() { Pending("UnitActor::DestoryAsset"); }
};

}  // namespace gh
