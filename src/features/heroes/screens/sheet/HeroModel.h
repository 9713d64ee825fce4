#pragma once

#include <cstdint>

#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class UnitActor;
enum class ActorSetting;

// The one figure that stands idle on a screen.
class HeroModel {
public:
    // In place of the last one, and without auras. Raises for a model that is missing.
    UnitActor& Show(int32_t imgId, ActorSetting setting, GameObject& stage, float y = 0);
    UnitActor* Actor() const;
    void Clear();

private:
    Ref<UnitActor> m_actor;
};

}  // namespace gh
